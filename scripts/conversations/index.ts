// `npm run conversations [-- count [first seed]]`: people use the chat on bad days, and all must be well in the end.
// It prints the seed and the steps of every conversation that ends badly: `npm run conversations -- 1 SEED` repeats it.
import { createRequire } from 'node:module';
import path from 'node:path';
import { Script } from 'node:vm';
import { buildSync } from 'esbuild';
import type { App } from './Phone';
import { Story } from './Story';

/** The app in one piece: it is begun anew a few thousand times. */
function buildApp(): () => App {
  const file = path.join(__dirname, 'app.ts');
  const { outputFiles } = buildSync({
    entryPoints: [file],
    bundle: true,
    write: false,
    platform: 'node',
    packages: 'external',
    logLevel: 'error',
  });
  const code = `(module, require) => {${outputFiles[0]!.text}\nreturn module.exports}`;
  const begin = new Script(code, { filename: 'app.js' }).runInThisContext();
  const require = createRequire(file);
  return () => begin({ exports: {} }, require);
}

async function main() {
  const [count = 1000, first = 1] = process.argv.slice(2).map(Number);
  const launch = buildApp();
  let failed = 0;
  let messages = 0;
  for (let seed = first; seed < first + count; seed++) {
    const story = new Story(seed, launch);
    await story.run();
    messages += story.stored;
    if (story.failures.length === 0) continue;
    failed++;
    console.log(`\nseed ${seed}\n${story.steps.join('\n')}\n${story.failures.join('\n')}`);
  }
  console.log(`\n${count - failed} of ${count} conversations ended well, with ${messages} messages`);
  process.exit(failed > 0 || messages === 0 ? 1 : 0);
}

void main();
