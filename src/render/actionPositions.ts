export type Corner = [x: number, y: number];

/** Position of the item on the ground. It is shown below the hero. */
export const ACTION_centerPos: Corner = [84, 187];
/** Position of the held item that the hero would have to drop in exchange. */
export const ACTION_dropPos: Corner = [124, 187];

/** Reads a table of icon positions. The first line is for one icon, the next for two icons, and so on. */
function corners(table: string): Corner[][] {
  const rows = table.trim().split("\n");
  return [
    [],
    ...rows.map((row) => row.split(",").map((corner) => corner.trim().split(" ").map(Number) as Corner)),
  ];
}

/** Positions of the action icons around the hero, by the number of icons. */
export const ACTION_iconPos = corners(`
  84 50
  84 50, 84 160
  39 62, 129 62, 84 152
  44 65, 124 65, 124 145, 44 145
  84 55, 129 95, 114 150, 54 150, 39 95
  84 50, 129 80, 129 130, 84 160, 39 130, 39 80
  84 45, 40 70, 30 113, 60 155, 108 155, 138 113, 128 70
  84 32, 47 69, 10 106, 47 143, 84 180, 121 143, 158 106, 121 69
  84 37, 44 57, 124 57, 21 95, 148 95, 33 135, 135 135, 62 169, 106 169
  84 70, 44 40, 10 80, 124 40, 158 80, 44 170, 10 130, 158 130, 124 170, 84 170
  84 40, 44 40, 10 80, 124 40, 158 80, 44 170, 10 130, 158 130, 124 170, 84 170, 10 40
`);

/** Positions of the action icons if the ring also shows the item on the ground. */
export const ACTION_iconPosAlt = corners(`
  84 50
  54 50, 114 50
  34 50, 84 50, 134 50
  24 50, 64 50, 104 50, 144 50
  24 25, 84 25, 114 65, 54 65, 144 25
  24 25, 64 25, 104 25, 144 25, 44 65, 124 65
  34 25, 84 25, 134 25, 9 65, 59 65, 109 65, 159 65
  24 25, 64 25, 104 25, 144 25, 24 65, 64 65, 104 65, 144 65
  24 25, 64 25, 104 25, 144 25, 9 60, 45 60, 84 60, 123 60, 159 60
  14 25, 49 25, 84 25, 119 25, 154 25, 14 60, 49 60, 84 60, 119 60, 154 60
  14 25, 49 25, 84 25, 119 25, 154 25, 14 60, 49 60, 84 60, 119 60, 154 60, 14 95
`);
