import "../beasts/woods";
import "../beasts/farm";
import "../beasts/wilds";
import "../beasts/cold";
import "../beasts/small";
import "../beasts/sea";
import "../beasts/birds";
import "../beasts/insects";
