import "../effects/fireworks";
