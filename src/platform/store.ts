/** Text under text keys that outlasts a run of the page. */
export interface KeyValueStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/** The browser's store, where it may be used at all. A damaged one fails only when it is read. */
function reachable(): KeyValueStore | undefined {
  try {
    globalThis.localStorage.getItem("browser");
    return globalThis.localStorage;
  } catch {
    return undefined;
  }
}

let shared: KeyValueStore | undefined;

/** The page's one store: all who ask share what the browser refused to keep. */
export function pageStore(): KeyValueStore {
  shared ??= withSafe(lenient(reachable()));
  return shared;
}

/** The keys that stay out of the store, with their values. */
const safe = new Map<string, { value?: string; write: (value?: string) => void }>();

/** Keeps a key out of the page's store from now on: it is held here, and each change is written to a safer place. */
export function keepSafe(key: string, value: string | undefined, write: (value?: string) => void): void {
  safe.set(key, { value, write });
}

function withSafe(store: KeyValueStore): KeyValueStore {
  const change = (key: string, value?: string) => {
    const kept = safe.get(key);
    if (!kept) return false;
    kept.value = value;
    kept.write(value);
    return true;
  };
  return {
    getItem: (key) => (safe.has(key) ? (safe.get(key)?.value ?? null) : store.getItem(key)),
    setItem: (key, value) => void (change(key, value) || store.setItem(key, value)),
    removeItem: (key) => void (change(key) || store.removeItem(key)),
  };
}

/** The longest text on a device, which the seed beside it tells as well. */
const spare = "storageNumbers";

/**
 * What a store refuses, because it is full or barred, is held until there is room or the page closes: so what was
 * written can always be read back. On a full device the spare text makes room first.
 */
export function lenient(kept?: KeyValueStore): KeyValueStore {
  /** In the order in which it was written, for what makes a record whole comes last. */
  const held = new Map<string, string>();
  const write = () => {
    for (const [key, value] of kept ? held : []) {
      try {
        kept?.setItem(key, value);
        held.delete(key);
      } catch {
        // The next write tries again.
      }
    }
  };
  return {
    getItem: (key) => held.get(key) ?? kept?.getItem(key) ?? null,
    setItem(key, value) {
      held.set(key, value);
      write();
      if (!held.size || !kept?.getItem(spare)) return;
      kept.removeItem(spare);
      write();
    },
    removeItem(key) {
      held.delete(key);
      kept?.removeItem(key);
    },
  };
}

/** A store that forgets: for tests and for Node. */
export function memoryStore(start: Record<string, string> = {}): KeyValueStore {
  const kept = new Map(Object.entries(start));
  return {
    getItem: (key) => kept.get(key) ?? null,
    setItem: (key, value) => void kept.set(key, value),
    removeItem: (key) => void kept.delete(key),
  };
}
