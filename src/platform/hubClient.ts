/** A stand-in for the browser's `window`. The hub client needs it on phones, because it was made for web pages. */
function createWindowStub() {
  const addressParser = () => ({
    protocol: '',
    host: '',
    set href(address: string) {
      [, this.protocol = '', this.host = ''] = /^(https?:)\/\/([^/]+)/i.exec(address) ?? [];
    },
  });
  const page = {
    __proto__: globalThis,
    document: { readyState: 'complete', createElement: addressParser },
    location: addressParser(),
    navigator: { appName: '', userAgent: '' },
    addEventListener: () => {},
    removeEventListener: () => {},
  };
  return Object.assign(page, { window: page });
}

/**
 * The client keeps the `window` that exists while it loads. So the stand-in is only set for that moment, and no other
 * code finds it.
 */
export async function loadHubClient() {
  const phone = globalThis as { window: unknown };
  const { window } = phone;
  phone.window = createWindowStub();
  try {
    return require('signalr-no-jquery');
  } finally {
    phone.window = window;
  }
}
