/**
 * Reads something from outside, whose kind nobody vouches for: the server's answers and the device's own store.
 * What isn't of the kind asked for counts as absent.
 */
export type Reader<T> = (value: unknown) => T | undefined;

/** What a reader finds. */
export type Read<R> = R extends Reader<infer T> ? T : never;

export const text: Reader<string> = (value) => (typeof value === "string" ? value : undefined);

/** A text for one line: a break in it would write over others. */
export const line: Reader<string> = (value) => text(value)?.replace(/\s+/g, " ");

export const flag: Reader<boolean> = (value) => (typeof value === "boolean" ? value : undefined);

/** A number, also one that was sent as text. */
export const number: Reader<number> = (value) => {
  const found = typeof value === "string" && value.trim() ? Number(value) : value;
  return typeof found === "number" && Number.isFinite(found) ? found : undefined;
};

/** What a text holds as JSON. */
export function json<T>(read: Reader<T>): Reader<T> {
  return (value) => {
    try {
      return typeof value === "string" ? read(JSON.parse(value)) : undefined;
    } catch {
      return undefined;
    }
  };
}

/** A record of two kinds at once, for records keep the fields that they don't know. */
export function both<A extends object, B extends object>(one: Reader<A>, other: Reader<B>): Reader<A & B> {
  return (value) => {
    const found = one(value);
    return found && (other(found) as (A & B) | undefined);
  };
}

/** A record with these fields, each of which may be absent. Others stay as they are. */
export function record<Fields extends Record<string, Reader<unknown>>>(
  fields: Fields,
): Reader<{ [Name in keyof Fields]?: Read<Fields[Name]> }> {
  return (value) => {
    if (!isRecord(value)) return undefined;
    const found = { ...value };
    for (const [name, read] of Object.entries(fields)) {
      const entry = Object.hasOwn(value, name) ? read(value[name]) : undefined;
      if (entry === undefined) delete found[name];
      else found[name] = entry;
    }
    return found as { [Name in keyof Fields]?: Read<Fields[Name]> };
  };
}

/** A record that is of use only with all its fields. */
export function complete<Fields extends Record<string, Reader<unknown>>>(
  fields: Fields,
): Reader<{ [Name in keyof Fields]: Read<Fields[Name]> }> {
  const read = record(fields);
  return (value) => {
    const found = read(value);
    const whole = found && Object.keys(fields).every((name) => name in found);
    return whole ? (found as { [Name in keyof Fields]: Read<Fields[Name]> }) : undefined;
  };
}

/** Entries of one kind under any names. */
export function table<T>(entry: Reader<T>): Reader<Record<string, T>> {
  return (value) => {
    if (!isRecord(value)) return undefined;
    const found = Object.entries(value).flatMap(([name, one]) => {
      const read = entry(one);
      return read === undefined ? [] : [[name, read] as const];
    });
    return Object.fromEntries(found);
  };
}

/** Entries of one kind in a row. */
export function list<T>(entry: Reader<T>): Reader<T[]> {
  return (value) => (Array.isArray(value) ? value.map(entry).filter((one) => one !== undefined) : undefined);
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return !!value && typeof value === "object" && !Array.isArray(value);
}
