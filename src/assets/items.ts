/*
 * Builds the table of items from a text drawing of their sheet, in which the place of a name gives
 * the column and row of its picture. `sheet` holds pairs of name and cell. The exported table
 * turns each pair into a sprite with one idle picture, then replaces or adds a few special entries
 * that look up their cell in the same pairs.
 */
import { type Atlas, grid, shift, sprites } from "./entry";

const item = sprites("formatted_items", 16, 16, "item");
const half = sprites("formatted_items", 8, 16, "item");
const at = grid(16, 16, 1);

/** The names on the sheet, row by row. A dot is an empty cell. */
const sheet = `
sword,dagger,katana,axe,bomb_lit,poleaxe,pickaxe,hammer,mace,club,spiked_club,ball_chain,spear,trident,lance,staff,coin1,coin2,coin3,scythe
rod,eye,bow,crossbow,sling,rifle,blunderbuss,shuriken,whip,lash,crook,shillelagh,broom,shovel,net,rope,pan,cutlery,fly_swatter,scroll
helm,crown,hat,wizard hat,witch_hat,gnome_hat,leprechaun_hat,jester_hat,mask,glasses,shades,plate,chainmail,leather,hides,tanko,gi,robe,shirt,cloak
ghillie,gloves,boots,flip-flops,flippers,scuba,pegleg,shield_wood,shield_metal,ring,amulet,saddle,seat,carpet,tent,umbrella,towel,fan,lantern,clock
scroll_fire,scroll_ice,scroll_mail,scroll_time,scroll_water,scroll_wind,scroll_love,scroll_sleep,scroll_home,scroll_heal,scroll_confuse,scroll_nature,scroll_death,scroll_protect,scroll_earth,newspaper,newspaper_rolled,bucket,bucket_water,bucket_milk
apple,banana,grapes,carrot,cabbage,cucumber,bread,bun,cake,chili,garlic,mask_comedy,egg,meat,mask_tragedy,fish_fillet,ice_cream,pop,mushroom,herb
salt_shaker,pepper_shaker,elixer,poison_vial,tulip,rose,daisy,clover,mirror,balloon,dice,hoop,drum,flute,guitar,trumpet,whistle,camera,abacus,cog
key,bone,shell,sack,barrel,.,.,.,.,.,.,.,.,.,.,.,.,.,bomb,bomb_lit_close
topaz,emerald,ruby,sapphire,diamond,gold,ingot
thread,book,chest_3_old
cauldron_empty,cauldron_full,cauldron_gold`
  .trim()
  .split("\n")
  .flatMap((names, row) => names.split(",").map((name, column) => [name, at(column, row)] as const))
  .filter(([name]) => name !== ".");

const halves = (name: string): Atlas => {
  // The name must be on the sheet: `find` would otherwise return undefined, and reading index 1 of
  // it would throw while the module loads.
  const cell = sheet.find(([other]) => other === name)![1];
  return { [`${name}_left`]: half({ idle: cell }), [`${name}_right`]: half({ idle: shift(cell, 8) }) };
};

/**
 * Later entries win, so `umbrella` must follow the first spread: its only state is `open`, not
 * `idle`.
 */
export const atlas_items: Atlas = {
  ...Object.fromEntries(sheet.map(([name, idle]) => [name, item({ idle })])),
  umbrella: item({ open: sheet.find(([name]) => name === "umbrella")![1] }, "open"),
  ...halves("eye"),
  ...halves("mask_tragedy"),
};
