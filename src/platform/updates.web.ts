/** A browser gets newer code with every visit. */
export function updateOnReturn(_absence: number): void {}
