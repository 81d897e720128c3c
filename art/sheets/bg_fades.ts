import "../hud/sky";
