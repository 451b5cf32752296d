// React Native locks the `window` that it makes, and leaves alone one that is there already: the hub client needs
// another while it loads.
globalThis.window ??= globalThis;
