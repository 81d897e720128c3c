/**
 * Checks a value from outside, such as a server's reply or stored data. Returns undefined if it isn't of the expected
 * type.
 */
export type Reader<T> = (value: unknown) => T | undefined;

/** The type of the values that a reader returns. */
export type Read<R> = R extends Reader<infer T> ? T : never;

export const text: Reader<string> = (value) => (typeof value === "string" ? value : undefined);

/**
 * A text that must fit on one line. Line breaks become spaces, because the text would otherwise cover the lines
 * below.
 */
export const line: Reader<string> = (value) => text(value)?.replace(/\s+/g, " ");

export const flag: Reader<boolean> = (value) => (typeof value === "boolean" ? value : undefined);

/** A number, or a text that is a number, such as "5". */
export const number: Reader<number> = (value) => {
  const found = typeof value === "string" && value.trim() ? Number(value) : value;
  return typeof found === "number" && Number.isFinite(found) ? found : undefined;
};

/** Reads a text that contains JSON. */
export function json<T>(read: Reader<T>): Reader<T> {
  return (value) => {
    try {
      return typeof value === "string" ? read(JSON.parse(value)) : undefined;
    } catch {
      return undefined;
    }
  };
}

/**
 * Reads an object that has the fields of both readers. This works because `record` keeps the fields that it doesn't
 * know.
 */
export function both<A extends object, B extends object>(one: Reader<A>, other: Reader<B>): Reader<A & B> {
  return (value) => {
    const found = one(value);
    return found && (other(found) as (A & B) | undefined);
  };
}

/** Reads an object with these fields. Each may be missing, and all other fields are kept as they are. */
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

/** Reads an object that must have all these fields. Returns undefined if one is missing. */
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

/** Reads an object with any keys, whose values are all of the same type. Other values are left out. */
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

/** Reads an array whose entries are all of the same type. Other entries are left out. */
export function list<T>(entry: Reader<T>): Reader<T[]> {
  return (value) => (Array.isArray(value) ? value.map(entry).filter((one) => one !== undefined) : undefined);
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return !!value && typeof value === "object" && !Array.isArray(value);
}
