import decoder from 'zxing-wasm/reader/zxing_reader.wasm';

/** Browsers that find no codes themselves are given a decoder: from our own server, not from its maker's. */
export const prepareCodeDecoder = async () => {
  if ('BarcodeDetector' in globalThis) return;
  const { prepareZXingModule } = await import('barcode-detector');
  prepareZXingModule({ overrides: { locateFile: () => decoder } });
};
