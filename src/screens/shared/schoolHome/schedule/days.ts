/** A date as "YYYY-MM-DD", whichever way it is written: the place of the year tells the order. */
export function toFilterDate(text: string): string {
  const parts = text.match(/\d+/g) ?? [];
  const [year, month, day] = parts[0]?.length === 4 ? parts : [parts[2], parts[0], parts[1]];
  return year && month && day ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}` : '';
}
