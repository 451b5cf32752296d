/** Returns true if the address belongs to the web app's own site. Relative addresses do. */
export function isOwnSite(address = ''): boolean {
  try {
    return new URL(address).origin === window.location.origin;
  } catch {
    return true;
  }
}
