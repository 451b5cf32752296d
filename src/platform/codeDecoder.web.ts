import decoder from 'zxing-wasm/reader/zxing_reader.wasm';

/** In milliseconds. */
const RETRY_DELAY = 30_000;

/** This is read at once, because the package below later adds a `BarcodeDetector` of its own. */
const hasDetector = 'BarcodeDetector' in globalThis;
/** An iPhone in Lockdown Mode has no `WebAssembly`, so it can't run the decoder. */
export const canReadCodes = hasDetector || 'WebAssembly' in globalThis;

let hasStarted = false;
let retry: ReturnType<typeof setTimeout>;

/**
 * Loads a decoder for browsers that can't read codes themselves, such as Safari. Retries until the decoder is there. If
 * the last request has failed, a further call retries at once.
 */
export async function prepareCodeDecoder(): Promise<void> {
  if (hasStarted || hasDetector || !canReadCodes) return;
  hasStarted = true;
  clearTimeout(retry);
  try {
    const { prepareZXingModule, purgeZXingModule } = await import('barcode-detector');
    // Otherwise the package would return its failed request again.
    purgeZXingModule();
    // The decoder comes from our own server, not its maker's.
    await prepareZXingModule({ overrides: { locateFile: () => decoder }, fireImmediately: true });
  } catch {
    hasStarted = false;
    retry = setTimeout(prepareCodeDecoder, RETRY_DELAY);
  }
}
