import decoder from 'zxing-wasm/reader/zxing_reader.wasm';
import { retryUntilDone } from './retryUntilDone';

/** This is read at once, because the package below later adds a `BarcodeDetector` of its own. */
const hasDetector = 'BarcodeDetector' in globalThis;
/** An iPhone in Lockdown Mode has no `WebAssembly`, so it can't run the decoder. */
const canRunDecoder = 'WebAssembly' in globalThis;
export const canReadCodes = hasDetector || canRunDecoder;
/** Browsers such as Safari can't read codes themselves. */
const needsDecoder = !hasDetector && canRunDecoder;

/** Loads the decoder. */
export const prepareCodeDecoder = retryUntilDone(async () => {
  if (!needsDecoder) return;
  const { prepareZXingModule } = await import('barcode-detector');
  // The decoder comes from our own server, not its maker's.
  await prepareZXingModule({ overrides: { locateFile: () => decoder }, fireImmediately: true });
});
