import decoder from 'zxing-wasm/reader/zxing_reader.wasm';

/** In milliseconds. */
const RETRY_DELAY = 30_000;

/** This is read at once, because the package below later adds a `BarcodeDetector` of its own. */
const hasDetector = 'BarcodeDetector' in globalThis;
/** An iPhone in Lockdown Mode has no `WebAssembly`, so it can't run the decoder. */
const canRunDecoder = 'WebAssembly' in globalThis;
export const canReadCodes = hasDetector || canRunDecoder;
/** Browsers such as Safari can't read codes themselves. */
const needsDecoder = !hasDetector && canRunDecoder;

let hasStarted = false;
let retry: ReturnType<typeof setTimeout>;

/** Loads the decoder, and retries until it is there. If the last request has failed, a further call retries at once. */
export async function prepareCodeDecoder(): Promise<void> {
  if (hasStarted || !needsDecoder) return;
  hasStarted = true;
  clearTimeout(retry);
  try {
    const { prepareZXingModule } = await import('barcode-detector');
    // The decoder comes from our own server, not its maker's.
    await prepareZXingModule({ overrides: { locateFile: () => decoder }, fireImmediately: true });
  } catch {
    hasStarted = false;
    retry = setTimeout(prepareCodeDecoder, RETRY_DELAY);
  }
}
