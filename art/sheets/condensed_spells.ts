import "../effects/news";
import "../effects/spells";
