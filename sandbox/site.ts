export const PORT = Number(process.env.PORT) || 8090;

/** The address that mails name. What a request says about its host, anybody could have written. */
export const SITE_URL = process.env.SITE_BASE || `http://localhost:${PORT}`;
