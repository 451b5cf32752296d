// React Native makes the `window` that it creates read-only, but leaves an existing one alone. So create it first:
// `hubClient.ts` must be able to replace it.
globalThis.window ??= globalThis;
