export const canReadCodes = true;

/** Does nothing on phones, which find codes in the camera's picture without a decoder. */
export const prepareCodeDecoder = () => {};
