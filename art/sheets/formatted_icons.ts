import "../icons/rings";
import "../icons/signs";
import "../icons/states";
