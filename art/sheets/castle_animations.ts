import { draw } from "../kit/recipe";
import { castle } from "../terrain/castle";

for (let stage = 1; stage <= 50; stage++)
  draw(`castle_stage_${stage}`, ({ state }) => castle(stage, state === "idle" ? 0 : Number(state.slice(1))));
