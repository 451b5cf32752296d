import decoder from 'zxing-wasm/reader/zxing_reader.wasm';

/** Loads a decoder for browsers that can't read codes themselves. It comes from our own server, not its maker's. */
export const prepareCodeDecoder = async () => {
  if ('BarcodeDetector' in globalThis) return;
  const { prepareZXingModule } = await import('barcode-detector');
  prepareZXingModule({ overrides: { locateFile: () => decoder } });
};
