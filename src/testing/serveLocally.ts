import { serve } from '@hono/node-server';

/** For tests: answers requests at a port of this machine, at any that is free unless one is named. */
export const serveLocally = (answer: (request: Request) => Response | Promise<Response>, port = 0) =>
  new Promise<{ address: string; close: () => Promise<unknown> }>((ready) => {
    const server = serve({ fetch: answer, hostname: '127.0.0.1', port }, (info) =>
      ready({
        address: `http://127.0.0.1:${info.port}`,
        close: () =>
          new Promise((closed) => {
            server.close(closed);
            // Open connections would keep it alive.
            if ('closeAllConnections' in server) server.closeAllConnections();
          }),
      }),
    );
  });
