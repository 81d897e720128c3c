import "../people/portraits";
import "../terrain/lamps";
