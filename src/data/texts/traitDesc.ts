export { beastTraitDesc } from "./traits/beast";
export { heroTraitDesc } from "./traits/hero";
export { itemTraitDesc } from "./traits/item";
