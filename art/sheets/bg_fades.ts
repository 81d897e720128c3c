import "../hud/bands";
