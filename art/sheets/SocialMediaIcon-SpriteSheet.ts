import "../hud/links";
