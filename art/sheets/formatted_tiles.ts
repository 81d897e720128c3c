import "../terrain/outside";
import "../terrain/rooms";
import "../terrain/traps";
import "../terrain/wood";
