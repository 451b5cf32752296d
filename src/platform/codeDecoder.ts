/** Phones find codes in the camera's picture without a decoder. */
export const canReadCodes = true;
export const prepareCodeDecoder = () => {};
