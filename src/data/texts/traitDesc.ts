/** Trait label to its help pages, for hero classes, creatures and items. */
export const heroTraitDesc: Record<string, string[]> = {};
export const beastTraitDesc: Record<string, string[]> = {};
export const itemTraitDesc: Record<string, string[]> = {};
