// Simulates one player with two devices, one account and a bad connection, on which requests get lost, arrive late or
// arrive twice. The player acts at random on the real page and the real server, with a simulated clock. The rules that
// must never be broken are in devices/expectations.ts.
//   npm run devices -- [sequences] [first seed] [acts in each sequence] [faults to ignore, a regular expression]
import { globals } from "../src/globals";
import { Expectations } from "./devices/expectations";
import { type Act, Player } from "./devices/player";
import { buildGame, Device, Simulation } from "./devices/simulation";

const [sequences = 100, first = Date.now() % 1_000_000, length = 40] = process.argv.slice(2, 5).map(Number);
/** Faults to ignore, so that you can find the others. */
const known = process.argv[5] ? new RegExp(process.argv[5]) : undefined;

/** Returns a random source that gives the same numbers for the same seed. */
function dice(seed: number): () => number {
  let state = (seed * 48271 + 11) % 2147483647;
  return () => {
    state = (state * 16807) % 2147483647;
    return state / 2147483647;
  };
}

interface Outcome {
  acts: Act[];
  fault?: string;
  log: string[];
}

const bundle = await buildGame();
let simulation: Simulation;
// Report errors in promises that nothing waits for.
process.on("unhandledRejection", (error) => simulation.fail(error));

/** Plays one sequence: the given acts or, if `given` is a number, that many random ones. */
async function play(seed: number, given: Act[] | number): Promise<Outcome> {
  Math.random = dice(seed);
  simulation = new Simulation(bundle, dice(seed + 1));
  const { log, errors } = simulation;
  const expectations = new Expectations(simulation);
  const devices = [new Device("phone", true), new Device("laptop", false)];
  await signIn(simulation, devices, seed);
  const player = new Player(simulation, expectations, devices, dice(seed + 2));
  const fault = () => [...expectations.faults, ...errors].find((text) => !known?.test(text));
  const acts: Act[] = [];
  const count = typeof given === "number" ? given : given.length;
  while (acts.length < count && !fault()) {
    const act = typeof given === "number" ? player.choose() : given[acts.length];
    acts.push(act);
    await player.act(act);
  }
  if (!fault()) await player.finish(() => !!fault());
  return { acts, fault: fault(), log };
}

/**
 * Signs in on both devices, with an account that has played before. In some sequences one device is still new, or has
 * a wrong clock.
 */
async function signIn(simulation: Simulation, devices: Device[], seed: number): Promise<void> {
  const known = {
    colourIndex: 0,
    gender: 1,
    versionNews: globals.global_version,
    tutorialItem: "hat",
    tutorialLevel: 1,
  };
  const popups = JSON.stringify({ mainMenuTutorialPopup: 1 });
  for (const [number, device] of devices.entries()) {
    if (number === seed % 12) continue;
    for (const [key, value] of Object.entries({ ...known, oneTimePopups: popups, lastCheckIn: 1 })) {
      device.storage.set(key, String(value));
    }
    await simulation.open(device);
    await simulation.settle(device);
    device.page = undefined;
    simulation.change(({ heroes, profile }) => {
      heroes.all = { plays: 9 };
      profile.streaks = { streak: 3, hero: {}, difficulty: {} };
    });
  }
  if (seed % 5 === 4) devices[seed % 2].clockAheadMs = (seed % 3 ? 1 : -1) * 7_200_000;
  simulation.log.length = 0;
}

/** Returns the kind of a fault, without the details after the colon. */
const kindOf = ({ fault }: Outcome) => fault?.split(":")[0];

/** Shortens a failing sequence: removes acts as long as the same kind of fault still occurs. */
async function shorten(seed: number, whole: Outcome): Promise<Outcome> {
  let best = whole;
  for (let size = whole.acts.length >> 1; size; ) {
    const { length } = best.acts;
    for (let at = length - size; at >= 0; at -= size) {
      const outcome = await play(seed, best.acts.toSpliced(at, size));
      if (kindOf(outcome) === kindOf(whole)) best = outcome;
    }
    if (size > 1 || best.acts.length === length) size >>= 1;
  }
  return best;
}

const kinds = new Map<string, number>();
for (let seed = first; seed < first + sequences; seed++) {
  const outcome = await play(seed, length);
  const kind = kindOf(outcome);
  if (!kind) continue;
  kinds.set(kind, (kinds.get(kind) ?? 0) + 1);
  if (kinds.get(kind) !== 1) continue;
  const { fault, log } = await shorten(seed, outcome);
  console.log(`\nseed ${seed}: ${fault}\n  ${log.join("\n  ")}`);
}
console.log(`\n${sequences} sequences played, from seed ${first} on`);
for (const [kind, count] of kinds) console.log(`${count} x ${kind}`);
process.exit(kinds.size ? 1 : 0);
