import "../terrain/lamps";
