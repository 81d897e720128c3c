import "../effects/blows";
