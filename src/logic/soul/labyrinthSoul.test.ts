import { beforeEach, expect, test } from "vitest";
import { PathGraph } from "../core/path";
import { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { player } from "../run";
import { enter, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import { LabyrinthSoul } from "./labyrinthSoul";

const maze = ["_____", "_###_", "___#_", "##_#_", "_____"];

let map: Habitat;
let monster: LabyrinthSoul;
let moves: string[];

beforeEach(() => {
  stage({ numbers: [0.5] });
  map = ground(maze, "map_labyrinth");
  map.plan.graph = new PathGraph(maze.map((row) => [...row].map((cell) => (cell === "_" ? 1 : 0))));
  enter(map, {}, 2, 2);
  monster = put(new LabyrinthSoul("minotaur", map), map, 4, 4);
  moves = [];
  map.move = (_soul, pos) => {
    moves.push(String(pos));
    return 1;
  };
});

test("the monster of the labyrinth takes the shortest path to the hero", () => {
  expect(monster.ai()).toBe(1);
  expect(moves).toEqual(["4,3"]);
});

test("the monster of the labyrinth goes to the hero's previous square if the hero is inside a wall", () => {
  player.posLast = new Pos(0, 4);
  put(player, map, 1, 2);
  monster.ai();
  expect(moves).toEqual(["3,4"]);
});

test("the monster of the labyrinth waits while the hero stands in the blocked entrance", () => {
  map.plan.graph?.setPassable(new Pos(0, 0), false);
  player.posLast = new Pos(0, 4);
  put(player, map, 0, 0);
  expect([monster.ai(), moves]).toEqual([undefined, []]);
});

test("the monster of the labyrinth staggers when it is confused, and doesn't move when it is tame", () => {
  monster.confused = 1;
  monster.ai();
  expect(moves).toHaveLength(1);
  monster.confused = 0;
  monster.setStatOverride("tame", 1);
  expect([monster.ai(), moves.length]).toEqual([undefined, 1]);
});
