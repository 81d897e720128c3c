import "../hud/frame";
