import "../people/giant";
