// Replies of an agent, as they come over a real connection.
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { withConfiguration } from '@/testing/withConfiguration';

let answer: (request: IncomingMessage, response: ServerResponse) => void;
const server = createServer((request, response) => answer(request, response));
beforeAll(() => {
  jest.spyOn(console, 'log').mockImplementation();
  return new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

const pause = () => new Promise((resolve) => setTimeout(resolve, 20));

async function ask({ closeAt = '' } = {}) {
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const { agentChatStream } = withConfiguration({ API_BASE_URL_DEFAULT: url }, () =>
    jest.requireActual<typeof import('./api/agents')>('./api/agents'),
  );
  const stream = await agentChatStream(
    { id: 'a/b' },
    { threadId: 't', messages: [{ type: 'TEXT', text: '?' }] },
  );
  const heard: string[] = [];
  await new Promise<void>((ended) => {
    const hear = (what: string) => {
      heard.push(what);
      if (what !== closeAt) return;
      stream.close();
      setTimeout(ended, 100);
    };
    stream.addEventListener('open', () => hear('open'));
    stream.addEventListener('message', ({ data }) => hear(data));
    stream.addEventListener('error', ({ xhrStatus }) => ended(hear(`error ${xhrStatus}`)));
    stream.addEventListener('close', () => ended(hear('close')));
  });
  return heard;
}

test('a reply arrives event by event, wherever the network cuts it', async () => {
  let asked = '';
  answer = async (request, response) => {
    for await (const chunk of request) asked += chunk;
    asked += request.url;
    const bytes = Buffer.from(
      ': hello\n\nevent: message\ndata: {"t":"命"}\n\ndata:1\r\ndata: 2\r\n\r\ndata: unfinished',
    );
    const cut = bytes.indexOf('命') + 1;
    response.write(bytes.subarray(0, cut));
    await pause();
    response.write(bytes.subarray(cut, cut + 7));
    await pause();
    response.end(bytes.subarray(cut + 7));
  };
  expect(await ask()).toEqual(['open', '{"t":"命"}', '1\n2', 'close']);
  const body = { threadId: 't', messages: [{ type: 'TEXT', text: '?' }], verbose: true };
  expect(asked).toBe(`${JSON.stringify(body)}/rest/agents/a%2Fb/stream-chat`);
});

test('a refusal, a broken connection and a stream that was left are told apart', async () => {
  answer = (_, response) => response.writeHead(503).end();
  expect(await ask()).toEqual(['error 503']);
  answer = async (_, response) => {
    response.write('data: 1\n\n');
    await pause();
    response.destroy();
  };
  expect(await ask()).toEqual(['open', '1', 'error undefined']);
  answer = (_, response) => void response.write('data: 1\n\ndata: 2\n\n');
  expect(await ask({ closeAt: '1' })).toEqual(['open', '1']);
});
