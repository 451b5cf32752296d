/** The server strikes out a team that can no longer win. */
export function championOf(named?: string | null): { name: string; isOut: boolean } {
  const champion = named ?? '';
  const name = champion.replace(/<strike>(.*)<\/strike>/g, '$1');
  return { name, isOut: name !== champion };
}

/** A server that counts in decimals sends 0.29 for 29 of 100, which is 28.999… after the multiplication. */
export const percentOf = (progress: number | string | undefined, round: (value: number) => number): number =>
  round(Number((Number(progress ?? 0) * 100).toFixed(6))) || 0;
