import "../beasts/cats";
import "../beasts/cauldron";
import "../beasts/crawlers";
import "../beasts/dogs";
import "../beasts/fish";
