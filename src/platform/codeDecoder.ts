/** Devices find codes in the camera's picture themselves. */
export const prepareCodeDecoder = () => {};
