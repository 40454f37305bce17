import { createServer, type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';

/** For tests: a back end on this machine that answers as the test says and remembers what it was asked. */
export async function startTestServer(answer: (request: ReceivedRequest) => Answer | Promise<Answer>) {
  const received: ReceivedRequest[] = [];
  const server = createServer(async (incoming, outgoing) => {
    const chunks: Buffer[] = [];
    for await (const chunk of incoming) chunks.push(chunk);
    const text = Buffer.concat(chunks).toString();
    const { method = '', url: path = '', headers } = incoming;
    const request = { method, path, headers, text, token: headers.authorization?.replace('Bearer ', '') };
    received.push(request);

    const reply = await answer(request);
    if (reply === 'silence') return;
    if (reply === 'hang up') return void incoming.socket.destroy();
    const { status = 200, type = 'application/json; charset=utf-8', body = { code: 1 } } = reply;
    outgoing.writeHead(status, { 'Content-Type': type });
    outgoing.end(typeof body === 'string' ? body : JSON.stringify(body));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    received,
    pathsReceived: () => received.map(({ path }) => path),
    close: () => {
      server.closeAllConnections();
      return new Promise((resolve) => server.close(resolve));
    },
  };
}

export type TestServer = Awaited<ReturnType<typeof startTestServer>>;

export interface ReceivedRequest {
  method: string;
  path: string;
  headers: IncomingHttpHeaders;
  text: string;
  token?: string;
}

export type Answer = 'silence' | 'hang up' | { status?: number; type?: string; body?: unknown };
