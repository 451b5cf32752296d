import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

/** The folder of the built web app; WEB_APP names another build than the project's own. */
const ROOT = path.resolve(process.env.WEB_APP || path.join(__dirname, '..', 'dist'));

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

/** Compressed files by name, encoding and content, so that each is compressed once a build. */
const compressed = new Map<string, { source: Buffer; body: Promise<Buffer> }>();

function compress(file: string, encoding: keyof typeof encoders, source: Buffer): Promise<Buffer> {
  const key = `${encoding} ${file}`;
  const known = compressed.get(key);
  if (known?.source.equals(source)) return known.body;
  const body = encoders[encoding](source);
  compressed.set(key, { source, body });
  return body;
}

async function readWebFile(pathname: string): Promise<{ file: string; body: Buffer } | null> {
  const file = path.join(ROOT, path.normalize(decodeURIComponent(pathname)));
  if (!file.startsWith(ROOT + path.sep)) return null;
  const body = await readFile(file).catch(() => null);
  return body && { file, body };
}

/** A file of the built web app; any other address opens the app, which finds its own way from there. */
export async function sendWebApp(request: IncomingMessage, response: ServerResponse, pathname: string) {
  const isFile = path.extname(pathname) !== '' && !pathname.toLowerCase().endsWith('.aspx');
  const found = await readWebFile(isFile ? pathname : '/index.html');
  if (!found) {
    const text = isFile ? 'Not found.' : 'The web app has not been built yet.';
    return void response.writeHead(404, { 'content-type': 'text/plain; charset=utf-8' }).end(text);
  }
  const extension = path.extname(found.file).toLowerCase();
  const isHashed = /[.-][0-9a-f]{20,}\./.test(path.basename(found.file));
  const accepted = `${request.headers['accept-encoding']}`;
  const encoding = /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : null;
  const headers: Record<string, string> = {
    'content-type': TYPES[extension] ?? 'application/octet-stream',
    'cache-control': isHashed ? 'public, max-age=31536000, immutable' : 'no-cache',
    vary: 'accept-encoding',
  };
  let { body } = found;
  if (encoding && COMPRESSIBLE.has(extension)) {
    body = await compress(found.file, encoding, body);
    headers['content-encoding'] = encoding;
  }
  response.writeHead(200, { ...headers, 'content-length': body.length }).end(body);
}
