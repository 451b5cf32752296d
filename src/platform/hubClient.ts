/** The client was made for web pages: on a phone it finds here what it looks for in one. */
function pageOfPhone() {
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

/** It keeps the `window` that stands while it loads, so that nothing else on the phone sees the page. */
export async function loadHubClient() {
  const phone = globalThis as { window: unknown };
  const { window } = phone;
  phone.window = pageOfPhone();
  try {
    return require('signalr-no-jquery');
  } finally {
    phone.window = window;
  }
}
