import "../items/clothes";
import "../items/food";
import "../items/scrolls";
import "../items/things";
import "../items/tools";
import "../items/weapons";
