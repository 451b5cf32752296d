/** Catches all taps for `duration` milliseconds, in the whole window or around one place. */
export function blockTaps(duration: number, place?: { x: number; y: number; reach: number }): HTMLElement {
  const pane = document.createElement('div');
  const { x, y, reach } = place ?? { x: 0, y: 0, reach: 10_000 };
  pane.style.cssText = `position:fixed;z-index:9999;left:${x - reach}px;top:${y - reach}px;width:${2 * reach}px;height:${2 * reach}px`;
  document.body.append(pane);
  setTimeout(() => pane.remove(), duration);
  return pane;
}
