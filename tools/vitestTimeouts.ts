import { vi } from "vitest";

// Vitest's `waitFor` and `waitUntil` give up after 1 s by default. On a busy machine that is too short, so give them
// 30 s.
const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options = 30_000) => waitFor(callback, options);
vi.waitUntil = (callback, options = 30_000) => waitUntil(callback, options);
