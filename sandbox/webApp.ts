import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

/** The folder of the built web app. WEB_APP can name another build. */
const ROOT = path.resolve(process.env.WEB_APP || path.join(__dirname, '..', 'dist'));

/** The app's development server. If it is set, browsers are redirected there, because the build may be out of date. */
export const DEV_SERVER_URL = process.env.DEV_SERVER_URL;

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
};
const COMPRESSIBLE = new Set(['.html', '.js', '.css', '.json', '.map', '.svg', '.ttf', '.wasm']);

const encoders = {
  br: (body: Buffer) => promisify(brotliCompress)(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: promisify(gzip) as (body: Buffer) => Promise<Buffer>,
};

interface WebFile {
  name: string;
  changedAt: number;
  body: Buffer;
  /** Filled when a browser first requests the encoding. */
  compressed: Partial<Record<keyof typeof encoders, Promise<Buffer>>>;
}

/** Files stay in memory until a new build changes them. */
const files = new Map<string, WebFile>();

async function readWebFile(pathname: string): Promise<WebFile | null> {
  const name = path.join(ROOT, path.normalize(decodeURIComponent(pathname)));
  if (!name.startsWith(ROOT + path.sep)) return null;
  const found = await stat(name).catch(() => null);
  if (!found) return null;
  let file = files.get(name);
  if (file?.changedAt !== found.mtimeMs) {
    file = { name, changedAt: found.mtimeMs, body: await readFile(name), compressed: {} };
    files.set(name, file);
  }
  return file;
}

/** Sends a file of the built web app. Other paths get the app's start page, and the app then reads the path itself. */
export async function sendWebApp(request: IncomingMessage, response: ServerResponse, pathname: string) {
  if (DEV_SERVER_URL) return void response.writeHead(302, { location: `${DEV_SERVER_URL}${request.url}` }).end();
  const isFile = path.extname(pathname) !== '' && !pathname.toLowerCase().endsWith('.aspx');
  const found = await readWebFile(isFile ? pathname : '/index.html');
  if (!found) {
    const text = isFile ? 'Not found.' : 'The web app has not been built yet.';
    return void response.writeHead(404, { 'content-type': 'text/plain; charset=utf-8' }).end(text);
  }
  const extension = path.extname(found.name).toLowerCase();
  const isHashed = /[.-][0-9a-f]{20,}\./.test(path.basename(found.name));
  const accepted = `${request.headers['accept-encoding']}`;
  const encoding = /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : null;
  const headers: Record<string, string> = {
    'content-type': TYPES[extension] ?? 'application/octet-stream',
    'cache-control': isHashed ? 'public, max-age=31536000, immutable' : 'no-cache',
    vary: 'accept-encoding',
    // Against clickjacking: other sites can't show the app in a frame.
    'content-security-policy': "frame-ancestors 'self'",
  };
  let { body } = found;
  if (encoding && COMPRESSIBLE.has(extension)) {
    found.compressed[encoding] ??= encoders[encoding](body);
    body = await found.compressed[encoding];
    headers['content-encoding'] = encoding;
  }
  response.writeHead(200, { ...headers, 'content-length': body.length }).end(body);
}
