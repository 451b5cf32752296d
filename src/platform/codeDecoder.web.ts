import decoder from 'zxing-wasm/reader/zxing_reader.wasm';

/** In milliseconds. */
const RETRY_DELAY = 30_000;

/** This is read at once, because the package below later adds a `BarcodeDetector` of its own. */
const canReadCodes = 'BarcodeDetector' in globalThis;
/** An iPhone in Lockdown Mode has no `WebAssembly`, so it can't run the decoder. */
const canRunDecoder = 'WebAssembly' in globalThis;

let hasStarted = false;

/** Loads a decoder for browsers that can't read codes themselves, such as Safari. Retries until the decoder is there. */
export function prepareCodeDecoder(): void {
  if (hasStarted || canReadCodes || !canRunDecoder) return;
  hasStarted = true;
  load();
}

async function load(): Promise<void> {
  try {
    const { prepareZXingModule, purgeZXingModule } = await import('barcode-detector');
    // Otherwise the package would return its failed request again.
    purgeZXingModule();
    // The decoder comes from our own server, not its maker's.
    await prepareZXingModule({ overrides: { locateFile: () => decoder }, fireImmediately: true });
  } catch {
    setTimeout(load, RETRY_DELAY);
  }
}
