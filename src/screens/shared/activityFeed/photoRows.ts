const PER_ROW = 3;
const MOST_ROWS = 3;
const HEIGHTS = [160, 120, 100];

/** Arranges a post's photos in up to three rows. All further photos are only shown in the viewer. */
export function photoRows<Photo>(photos: Photo[]): { rows: Photo[][]; height: number; hasMore: boolean } {
  const rows: Photo[][] = [];
  for (let first = 0; first < photos.length; first += PER_ROW) rows.push(photos.slice(first, first + PER_ROW));
  return {
    rows: rows.slice(0, MOST_ROWS),
    height: HEIGHTS[Math.min(rows.length, MOST_ROWS) - 1] ?? 0,
    hasMore: rows.length > MOST_ROWS,
  };
}
