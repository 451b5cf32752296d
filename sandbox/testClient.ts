import { request, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { passwordDigest } from '../src/core/passwordDigest';
import { routes } from './areas';
import { DEMO_PASSWORD } from './db';
import type { Route } from './router';
import { createSandbox } from './server';

/**
 * Starts a sandbox for tests and sends requests to it. Uses Node's `request`, because `fetch` is React Native's in
 * tests.
 */
export class TestClient {
  static readonly CLIENT_AUTHORIZATION = `Basic ${Buffer.from('sandbox:sandbox-secret').toString('base64')}`;
  private readonly server: Server;

  constructor(extraRoutes: Route[] = []) {
    this.server = createSandbox([...routes, ...extraRoutes]);
  }

  start = () => new Promise<void>(resolve => this.server.listen(0, resolve));
  stop = () => {
    this.server.close();
    this.server.closeAllConnections();
  };

  get url(): string {
    return `http://localhost:${(this.server.address() as AddressInfo).port}`;
  }

  send(method: 'GET' | 'POST', path: string, headers: Record<string, string> = {}, body: string | Buffer = '') {
    const { port } = this.server.address() as AddressInfo;
    return new Promise<{ status: number; body: Buffer }>((resolve, reject) => {
      // `agent: false` opens a new connection for each request. An idle one could close just when the next request uses
      // it.
      request({ port, method, path, headers, agent: false }, async reply => {
        const chunks: Buffer[] = [];
        for await (const chunk of reply) chunks.push(chunk);
        resolve({ status: reply.statusCode!, body: Buffer.concat(chunks) });
      })
        .on('error', reject)
        .end(body);
    });
  }

  /** Sends an object as JSON, and a string as a form. */
  async call(
    method: 'GET' | 'POST',
    path: string,
    authorization = TestClient.CLIENT_AUTHORIZATION,
    input?: object | string,
  ) {
    const isForm = typeof input === 'string';
    const type = isForm ? 'application/x-www-form-urlencoded' : 'application/json';
    const text = isForm ? input : JSON.stringify(input);
    const { status, body } = await this.send(method, path, { authorization, 'content-type': type }, text);
    return { status, body: JSON.parse(body.toString()) };
  }

  async signIn(email: string) {
    const input = { email, password: passwordDigest(DEMO_PASSWORD) };
    const { body } = await this.call('POST', '/v3/members/login', undefined, input);
    return body.data;
  }

  /** The authorization header of a demo account. */
  bearerOf = async (email: string) => `Bearer ${(await this.signIn(email)).authorization.accessToken}`;
}
