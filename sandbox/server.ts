/*
 * Answers the app's API calls over HTTP and hands plain page requests to the web app. A call
 * passes through route lookup, authentication, the merging of query and body into one input, and
 * the route's handler, whose result is wrapped in an envelope unless it is already a `RawReply`. A
 * step that refuses a call throws, and `errorReply` turns whatever was thrown into the reply.
 * Calls that carry an `actionGuid` share the outcomes kept in `doneActions`, which live only as
 * long as the process.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { URL, URLSearchParams } from 'node:url';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { convertSnakeCaseKeysToCamelCase } from '../src/core/utils/keyCase';
import { type Session, sessionOf } from './authTokens';
import { ApiError, Context, createRouter, RawReply, type Route, rawJson, toJson } from './router';
import { sendWebApp } from './webApp';

const CLIENT = `${process.env.APP_CLIENT_ID ?? 'sandbox'}:${process.env.APP_CLIENT_SECRET ?? 'sandbox-secret'}`;
const CLIENT_AUTHORIZATION = `Basic ${Buffer.from(CLIENT).toString('base64')}`;
const MAX_BODY_SIZE = 12 * 1024 * 1024;
const MAX_DONE_ACTIONS = 5000;

const compress = promisify(gzip);

/**
 * The result can be returned or thrown, because `errorReply` passes a `RawReply` on unchanged.
 */
const refusal = (status: number, code: number, message: string) => rawJson({ isDone: false, code, message }, status);

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of request) {
    size += chunk.length;
    // Checked before the chunk is kept, so no more than 12 MiB is ever collected, whatever length
    // the headers announce.
    if (size > MAX_BODY_SIZE) throw refusal(413, 1, 'The request is too large.');
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

/** A key that occurs more than once becomes a list. So does a key that ends in `[]`. */
function fieldsOf(entries: Iterable<[string, string | File]>): Record<string, unknown> {
  const fields: Record<string, unknown> = {};
  for (const [name, value] of entries) {
    const key = name.replace(/\[\]$/, '');
    const known = fields[key];
    if (known === undefined) fields[key] = key === name ? value : [value];
    else fields[key] = Array.isArray(known) ? [...known, value] : [known, value];
  }
  return fields;
}

async function readInput(request: IncomingMessage, query: URLSearchParams) {
  const type = request.headers['content-type'] ?? '';
  const body = await readBody(request);
  let sent: unknown = {};
  try {
    if (type.startsWith('multipart/form-data')) {
      // `any`, because the project's types are React Native's, and they can't read a form's entries.
      const form: any = await new Response(body as any, { headers: { 'content-type': type } }).formData();
      sent = fieldsOf(form);
    } else if (type.startsWith('application/x-www-form-urlencoded')) {
      sent = fieldsOf(new URLSearchParams(body.toString()));
    } else if (body.length > 0) sent = JSON.parse(body.toString());
  } catch {
    throw refusal(400, 1, 'The request body cannot be read.');
  }
  // A JSON array has no field names, so handlers find it under `list`. Body fields are spread last
  // and replace query fields of the same name.
  const fields = Array.isArray(sent) ? { list: sent } : (sent as object);
  return convertSnakeCaseKeysToCamelCase({ ...fieldsOf(query), ...fields });
}

/** The caller's session. If the access token is unknown or expired, replies 403, so that the app refreshes it. */
function authenticate(request: IncomingMessage, route: Route): Session | null {
  // On a public route even an expired token is ignored, and the handler gets no session.
  if (route.isPublic) return null;
  const authorization = request.headers.authorization ?? '';
  if (authorization.startsWith('Bearer ')) {
    const session = sessionOf(authorization.slice('Bearer '.length));
    if (!session) throw refusal(403, -1, 'The access token has expired.');
    return session;
  }
  if (authorization !== CLIENT_AUTHORIZATION) throw refusal(401, -1, 'Unknown client.');
  return null;
}

/**
 * Holds promises, not results, so a repeat that arrives while the first call is still running
 * waits for the same outcome.
 */
const doneActions = new Map<string, Promise<unknown>>();

/**
 * The app sends a change again if the reply was lost, or if a stored call is replayed. The second call gets the first
 * one's reply, and changes nothing.
 */
function runOnce(handler: Route['handler'], context: Context): unknown {
  const { actionGuid } = context.input;
  if (!actionGuid || !context.member) return handler(context);
  const key = `${context.member.id} ${context.request.url} ${actionGuid}`;
  const earlier = doneActions.get(key);
  if (earlier) return earlier;
  // The async wrapper turns a handler's synchronous throw into a rejection, so both kinds of
  // failure reach the `catch` below.
  const outcome = (async () => handler(context))();
  doneActions.set(key, outcome);
  // A failed action is forgotten, so sending it again really runs it. The caller still sees the
  // failure, because `outcome` itself is returned.
  outcome.catch(() => doneActions.delete(key));
  // A Map keeps its insertion order, so the first key is the oldest. The 5001st action pushes out
  // the first, which would run anew if it were repeated.
  if (doneActions.size > MAX_DONE_ACTIONS) doneActions.delete(doneActions.keys().next().value!);
  return outcome;
}

const envelope = (data: unknown, origin: string) => new RawReply(toJson({ isDone: true, data }, origin));

type FindRoute = ReturnType<typeof createRouter>;

async function handleRequest(findRoute: FindRoute, request: IncomingMessage, url: URL): Promise<RawReply | null> {
  const method = request.method === 'HEAD' ? 'GET' : request.method!;
  const found = findRoute(method, url.pathname);
  if (!found) {
    // Null tells the caller to try the web app. A request with an authorization header counts as
    // an API call and gets a 404 instead.
    if (method === 'GET' && !request.headers.authorization) return null;
    console.warn(`The sandbox has no endpoint for ${request.method} ${url.pathname}`);
    return refusal(404, 1, `The sandbox has no endpoint for ${request.method} ${url.pathname}.`);
  }
  // Comes before the body is read, so a refused caller's upload is never collected or parsed.
  const session = authenticate(request, found.route);
  const input = await readInput(request, url.searchParams);
  const context = new Context(request, url.origin, found.params, input, session);
  const reply = await runOnce(found.route.handler, context);
  return reply instanceof RawReply ? reply : envelope(reply, url.origin);
}

function errorReply(error: unknown): RawReply {
  if (error instanceof RawReply) return error;
  // An `ApiError` travels with status 200; the app can tell it from success by `isDone: false` and
  // the code.
  if (error instanceof ApiError) return refusal(200, error.code, error.message);
  // `decodeURIComponent` throws this for a malformed escape, such as a lone `%`.
  if (error instanceof URIError) return refusal(400, 1, 'The address cannot be read.');
  console.error(error);
  return refusal(500, 1, 'The sandbox failed to answer; its console says why.');
}

async function sendReply(request: IncomingMessage, response: ServerResponse, reply: RawReply) {
  let body = Buffer.from(reply.body);
  const headers: Record<string, string> = { 'content-type': reply.type, 'cache-control': 'no-store', ...reply.headers };
  if (
    !reply.type.startsWith('image/') &&
    body.length > 1400 &&
    /\bgzip\b/.test(`${request.headers['accept-encoding']}`)
  ) {
    body = await compress(body);
    headers['content-encoding'] = 'gzip';
  }
  // The length is taken after compression and in bytes, as `body` is a Buffer by now.
  response.writeHead(reply.status, { ...headers, 'content-length': body.length }).end(body);
}

/** The development server of the app runs on another port. */
function allowOtherOrigins(request: IncomingMessage, response: ServerResponse) {
  response.setHeader('access-control-allow-origin', '*');
  // Echoes the headers the browser asks for, because the wildcard `*` does not cover
  // `authorization`.
  response.setHeader('access-control-allow-headers', request.headers['access-control-request-headers'] ?? '*');
  response.setHeader('access-control-allow-methods', 'GET, POST');
  response.setHeader('access-control-expose-headers', 'date');
  response.setHeader('access-control-max-age', '86400');
}

export function createSandbox(routes: Route[]) {
  const findRoute = createRouter(routes);
  return createServer(async (request, response) => {
    try {
      allowOtherOrigins(request, response);
      // A browser's preflight carries no credentials, so it has to be answered before routing and
      // authentication.
      if (request.method === 'OPTIONS') return void response.writeHead(204).end();
      const url = new URL(request.url ?? '/', `http://${request.headers.host ?? 'localhost'}`);
      const reply = await handleRequest(findRoute, request, url).catch(errorReply);
      if (reply) await sendReply(request, response, reply);
      else await sendWebApp(request, response, url.pathname);
    } catch (problem) {
      // The reply's headers may already be out at this point, when no error reply can be sent any
      // more, so the connection is cut.
      console.error(problem);
      response.destroy();
    }
  });
}
