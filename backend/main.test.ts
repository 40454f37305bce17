/*
 * Runs the real back end as a child process, three times over one data file. The first run creates
 * the people and a session, the second collides with its port, and the third has to recognise the
 * session from the file alone. The order matters: the second needs the first still listening, and
 * the file is read only once the first has ended.
 */
import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/**
 * The data folder inside it doesn't exist yet when the first process starts.
 */
const folder = mkdtempSync(join(tmpdir(), 'backend-'));
const dataFile = join(folder, 'data', 'backend.json');
afterAll(() => rmSync(folder, { recursive: true }));

/** Starts the back end; `line` waits for its output to match, `ended` for its exit code. */
function start(env: Record<string, string>) {
  // Not through the command of tsx, which gives a child on a busy machine too little time to end by itself.
  const child = spawn(process.execPath, ['--require', 'tsx/cjs', 'backend/main.ts'], {
    env: { ...process.env, BACKEND_PORT: '0', BACKEND_DATA: dataFile, ...env },
  });
  // Shared by the calls of line, so a later call can find what an earlier one gathered.
  let output = '';
  const line = (wanted: RegExp) =>
    new Promise<RegExpExecArray>((found, missed) => {
      const look = () => {
        const match = wanted.exec(output);
        if (match) found(match);
      };
      for (const stream of [child.stdout, child.stderr]) {
        stream.on('data', (text) => {
          output += text;
          look();
        });
      }
      child.on('exit', () => missed(new Error(`Ended without ${wanted}: ${output}`)));
      // The wanted text may have arrived before this call, and then no further data need come.
      look();
    });
  const ended = new Promise<number | null>((done) => child.on('exit', done));
  return { child, line, ended };
}

it('finds everything again after a restart, and says so when its port is taken', async () => {
  const first = start({});
  const [, password] = await first.line(/password (\S+);/);
  const [, address, port] = await first.line(/^back end at (http:\/\/127\.0\.0\.1:(\d+))$/m);
  const post = async (base: string, path: string, body: object, token = '') => {
    const headers = { Authorization: `Bearer ${token}` };
    const answer = await fetch(`${base}/rest/users/${path}`, {
      method: 'POST',
      headers,
      body: JSON.stringify(body),
    });
    return answer.json();
  };
  const { data } = await post(address!, 'login-password', { identifier: 'mei@example.com', password });

  const second = start({ BACKEND_PORT: port! });
  // Listening starts before the wait for the exit, since output is gathered only once line has
  // been called.
  const complaint = second.line(new RegExp(`^Port ${port} is taken$`, 'm'));
  expect(await second.ended).toBe(98);
  await complaint;

  first.child.kill('SIGTERM');
  // The signal handler saves before it exits with 0, so the file is complete from here on.
  expect(await first.ended).toBe(0);
  expect(readFileSync(dataFile, 'utf8')).not.toContain(password);
  expect(readFileSync(dataFile, 'utf8')).not.toContain(data.refreshToken);

  const third = start({});
  const [, again] = await third.line(/^back end at (\S+)$/m);
  // The token was issued by the first process; port 0 gave this one an address of its own.
  expect(await post(again!, 'me', {}, data.accessToken)).toMatchObject({
    code: 1,
    data: { email: 'mei@example.com' },
  });
  third.child.kill('SIGTERM');
  await third.ended;
});
