// `npm start`: the local back end and the app, in the browser and on a phone, until a key is pressed.
import { spawn } from 'node:child_process';
import net from 'node:net';
import os from 'node:os';
import { ensurePackages, root, stop } from './packages.mjs';

ensurePackages();
const { toQR } = await import('toqr');

const lan = Object.values(os.networkInterfaces())
  .flat()
  .find((address) => address.family === 'IPv4' && !address.internal)?.address;
let ending = false;
/** Lets phones reach the back end, once one has loaded the app. */
let gate;
/** What the back end says at its first start of the people to try the app with. The code for phones would hide it. */
let invitation = '';
let hasGreeted = false;

const backendPort = await freePort(Number(process.env.BACKEND_PORT ?? 8787));
const appPort = await freePort(Number(process.env.PORT ?? 8081));

const children = [
  run('back end', 'tsx/dist/cli.mjs', ['watch', '--clear-screen=false', 'backend/main.ts'], {
    BACKEND_PORT: String(backendPort),
  }),
  run('app', 'expo/bin/cli', ['start', '--port', String(appPort)], {
    LOCAL_BACKEND_URL: `http://127.0.0.1:${backendPort}`,
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
  }),
];

await answering(appPort);
const address = `http://localhost:${appPort}`;
console.log(`\nThe app: ${address}`);
if (lan) {
  console.log(`On a phone in this network: scan this with Expo Go (exp://${lan}:${appPort})\n`);
  const code = asBlocks(toQR(`exp://${lan}:${appPort}`));
  // White on black whatever the terminal's own colours: cameras want it that way round.
  console.log(process.stdout.isTTY ? code.replace(/^.*$/gm, '\u001b[97;40m$&\u001b[0m') : code);
}
if (invitation) console.log(invitation);
hasGreeted = true;
console.log(process.stdin.isTTY ? 'Press any key to end everything.' : 'Ctrl+C ends everything.');
console.log('Making the first page takes up to a minute …\n');
openBrowser(address);

if (process.stdin.isTTY) {
  process.stdin.setRawMode(true);
  process.stdin.once('data', () => end(0));
}
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => end(0));

function run(name, tool, args, env) {
  const child = spawn(process.execPath, [`${root}node_modules/${tool}`, ...args], {
    cwd: root,
    env: { ...process.env, ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => {
      process.stdout.write(hasGreeted ? text : text.replace(/^people to try .*\n/m, keepInvitation));
      if (/^(iOS|Android) Bundl/m.test(text)) letPhonesIn();
    });
  }
  child.on('exit', (code) => {
    if (ending) return;
    console.error(`The ${name} has ended by itself (${code}).`);
    end(1);
  });
  return child;
}

function keepInvitation(line) {
  invitation = line;
  return '';
}

// The back end listens on this machine only. Once a phone has loaded the app, the same port is opened to the network.
function letPhonesIn() {
  if (gate || !lan) return;
  gate = net.createServer((phone) => {
    const backend = net.connect(backendPort, '127.0.0.1');
    phone.pipe(backend).pipe(phone);
    for (const socket of [phone, backend]) socket.on('error', () => (phone.destroy(), backend.destroy()));
  });
  gate.on('error', (error) => console.error(`Phones can't reach the back end: ${error.message}`));
  gate.listen(backendPort, lan, () =>
    console.log(`A phone has loaded the app: the back end now answers at ${lan}.`),
  );
}

function end(code) {
  if (ending) return;
  ending = true;
  for (const child of children) child.kill('SIGTERM');
  // A child that doesn't listen must not keep the terminal.
  setTimeout(() => children.forEach((child) => child.kill('SIGKILL')), 3000).unref();
  Promise.all(
    children.map((child) => child.exitCode ?? new Promise((done) => child.once('exit', done))),
  ).then(() => process.exit(code));
}

async function freePort(from) {
  for (let port = from; port < from + 100; port++) {
    if ((await canListen(port, '127.0.0.1')) && (await canListen(port, '::'))) return port;
  }
  return stop(`No free port from ${from} to ${from + 99}.`);
}

function canListen(port, host) {
  return new Promise((answer) => {
    const probe = net.createServer();
    // A machine without IPv6 can't listen there at all: that says nothing of the port.
    probe.once('error', (error) => answer(error.code !== 'EADDRINUSE'));
    probe.listen(port, host, () => probe.close(() => answer(true)));
  });
}

async function answering(port) {
  while (!ending) {
    const there = await fetch(`http://127.0.0.1:${port}/status`).then(
      (response) => response.ok,
      () => false,
    );
    if (there) return;
    await new Promise((later) => setTimeout(later, 200));
  }
}

function openBrowser(url) {
  if (process.env.BROWSER === 'none' || process.env.CI) return;
  const command = { darwin: 'open', win32: 'explorer' }[process.platform] ?? 'xdg-open';
  const opener = spawn(command, [url], { stdio: 'ignore', detached: true });
  opener.on('error', () => console.log(`Open ${url} in a browser.`));
  opener.unref();
}

/** Two rows of modules in each line of text, with the quiet zone that cameras need. */
function asBlocks(modules) {
  const size = Math.sqrt(modules.length);
  const dark = (x, y) => x >= 0 && y >= 0 && x < size && y < size && modules[y * size + x] === 1;
  const lines = [];
  for (let y = -2; y < size + 2; y += 2) {
    let line = '';
    for (let x = -2; x < size + 2; x++) {
      line += [
        ['█', '▀'],
        ['▄', ' '],
      ][Number(dark(x, y))][Number(dark(x, y + 1))];
    }
    lines.push(line);
  }
  return lines.join('\n');
}
