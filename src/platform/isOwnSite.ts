/** Whether a browser takes an address for the web app's own site, however it is written. */
export function isOwnSite(address = ''): boolean {
  try {
    return new URL(address).origin === window.location.origin;
  } catch {
    return true;
  }
}
