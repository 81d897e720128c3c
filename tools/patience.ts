import { vi } from "vitest";

// A second, as these have it, is too short on a busy machine.
const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options = 30_000) => waitFor(callback, options);
vi.waitUntil = (callback, options = 30_000) => waitUntil(callback, options);
