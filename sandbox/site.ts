export const PORT = Number(process.env.PORT) || 8090;

/** The address in mailed links. Not from the request's `Host` header, because a caller can write anything there. */
export const SITE_URL = process.env.SITE_BASE || `http://localhost:${PORT}`;
