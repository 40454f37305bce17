// Makes sure that the packages of the lock file are installed. Plain Node: it runs before anything is there.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));
const stamp = `${root}node_modules/.installed-from`;

export function ensurePackages() {
  const { engines } = JSON.parse(readFileSync(`${root}package.json`, 'utf8'));
  const oldest = engines.node.replace('>=', '');
  const own = process.versions.node;
  if (own.localeCompare(oldest, 'en', { numeric: true }) < 0) {
    stop(`Node.js ${oldest} or later is needed, this is ${own}: https://nodejs.org`);
  }

  const wanted = createHash('sha256')
    .update(readFileSync(`${root}package-lock.json`))
    .digest('hex');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return;

  console.log('Installing the packages …');
  // One command line, so that Windows finds `npm.cmd` too.
  const install = spawnSync('npm ci --no-audit --no-fund --loglevel=error', {
    cwd: root,
    shell: true,
    stdio: ['ignore', 'inherit', 'inherit'],
  });
  if (install.status !== 0) stop('The packages could not be installed: see the lines above.');
  writeFileSync(stamp, wanted);
}

export function stop(message) {
  console.error(message);
  process.exit(1);
}
