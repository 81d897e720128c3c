import "../people/folk";
import "../people/heroes";
