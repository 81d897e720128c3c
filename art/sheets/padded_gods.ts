import "../people/gods";
