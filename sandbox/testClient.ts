import { request, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { passwordDigest } from '../src/core/passwordDigest';
import { routes } from './areas';
import { DEMO_PASSWORD } from './db';
import type { Route } from './router';
import { createSandbox } from './server';

/** A sandbox for tests, and the calls of an app to it. The tests' own `fetch` is a phone's, hence plain requests. */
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
      // A connection that has been idle may end just as the next call takes it.
      request({ port, method, path, headers, agent: false }, async reply => {
        const chunks: Buffer[] = [];
        for await (const chunk of reply) chunks.push(chunk);
        resolve({ status: reply.statusCode!, body: Buffer.concat(chunks) });
      })
        .on('error', reject)
        .end(body);
    });
  }

  /** A JSON call; a text is sent as a form. */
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
