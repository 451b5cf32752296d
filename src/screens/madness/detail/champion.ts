/** Reads the server's text for a champion. If the team can no longer win, the text has `<strike>` around it. */
export function readChampion(named?: string | null): { name: string; isOut: boolean } {
  const champion = named ?? '';
  const name = champion.replace(/<strike>(.*)<\/strike>/g, '$1');
  return { name, isOut: name !== champion };
}

/** Without `toFixed`, a progress of 0.29 would become 28.999… percent. */
export const percentOf = (progress: number | string | undefined, round: (value: number) => number): number =>
  round(Number((Number(progress ?? 0) * 100).toFixed(6))) || 0;
