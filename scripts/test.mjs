// `npm test`: everything that continuous integration runs, side by side where it can. `npm test -- types lint` runs
// just those steps. It ends with one line that counts what passed and failed.
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import os from 'node:os';
import { delimiter } from 'node:path';
import { findChromium } from './chromium.mjs';
import { ensurePackages, root, stop } from './packages.mjs';

/**
 * Where test steps leave their JSON reports. `jestReport` and `playwrightReport` read them back
 * from here by file name.
 */
const results = `${root}.expo/test-results`;
const exportFor = (platform) => `expo export --platform ${platform} --output-dir dist/${platform}`;
const { scripts } = JSON.parse(readFileSync(`${root}package.json`, 'utf8'));

// `run`: the command; without one it is the npm script of that name. `weight`: how many cores the step keeps busy.
// `report` counts its tests; without one the step itself is the test.
const steps = [
  { name: 'web', weight: 3 },
  { name: 'types', weight: 1 },
  {
    name: 'units',
    run: `jest --ci --json --outputFile=${results}/units.json`,
    weight: 3,
    report: jestReport,
  },
  { name: 'lint', weight: 1 },
  { name: 'browser', weight: 4, after: 'web', report: playwrightReport },
  { name: 'format', run: 'prettier --check .', weight: 1 },
  { name: 'layers', weight: 1 },
  { name: 'dead-code', weight: 1 },
  { name: 'android', run: exportFor('android'), weight: 3 },
  { name: 'ios', run: exportFor('ios'), weight: 3 },
];

ensurePackages();
const asked = process.argv.slice(2);
/**
 * A misspelt name stops the run here; otherwise it would just be filtered out, and a run of no
 * steps would pass.
 */
const unknown = asked.filter((name) => !steps.some((step) => step.name === name));
if (unknown.length > 0) {
  stop(`No such step: ${unknown.join(', ')}. There are: ${steps.map((step) => step.name).join(', ')}.`);
}
const chosen = asked.length > 0 ? steps.filter((step) => asked.includes(step.name)) : steps;
const chromium = chosen.some((step) => step.name === 'browser') ? findChromium() : undefined;
// Reports of an earlier run must go first: a step that crashes before writing its own would
// otherwise be counted with the old numbers.
rmSync(results, { recursive: true, force: true });
mkdirSync(results, { recursive: true });

const total = { passed: 0, failed: 0 };
const outcomes = new Map();
await runAll([...chosen]);
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed > 0 ? 1 : 0);

/**
 * Starts the first waiting step that fits until none is left, and takes started ones out of the
 * list it was given, hence the copy at the call. With 8 cores, web, types, units and lint (3 + 1 +
 * 3 + 1) start at once, while browser waits for web. A step heavier than the machine still gets
 * its turn, alone.
 */
async function runAll(waiting) {
  const cores = os.availableParallelism();
  const running = new Map();
  while (waiting.length > 0 || running.size > 0) {
    const busy = [...running.keys()].reduce((sum, step) => sum + step.weight, 0);
    // A step waits while its `after` is queued or running. If that one wasn't asked for, it is in
    // neither list and holds nothing up.
    const next = waiting.find(
      (step) =>
        (running.size === 0 || busy + step.weight <= cores) &&
        !waiting.some((other) => other.name === step.after) &&
        ![...running.keys()].some((other) => other.name === step.after),
    );
    if (next) {
      waiting.splice(waiting.indexOf(next), 1);
      running.set(
        next,
        runStep(next).then(() => running.delete(next)),
      );
    } else {
      // The stored promises settle only after their step has left `running`, so the next round
      // already sees the freed cores.
      await Promise.race(running.values());
    }
  }
}

async function runStep(step) {
  const began = Date.now();
  let output = '';
  let code = 1;
  // Only a recorded failure blocks the step; a prerequisite that wasn't chosen has no outcome, and
  // the step runs without it.
  if (outcomes.get(step.after) === false) {
    output = `It needs the step "${step.after}", which has failed.\n`;
  } else {
    const command = step.run ?? scripts[step.name];
    const child = spawn(command, {
      cwd: root,
      shell: true,
      stdio: ['ignore', 'pipe', 'pipe'],
      env: {
        ...process.env,
        PATH: `${root}node_modules/.bin${delimiter}${process.env.PATH}`,
        CI: '1',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        NODE_ENV: command.startsWith('expo export') ? 'production' : 'test',
        ...(chromium && { CHROMIUM_PATH: chromium }),
      },
    });
    // Kept back and printed only on failure, since the output of steps running side by side would
    // mix.
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text));
    // Unlike `exit`, `close` comes once both streams have ended, so no output is missing. A killed
    // child gives null, which counts as failure below.
    code = await new Promise((done) => child.on('close', done));
  }

  const counts = step.report?.() ?? { passed: 0, failed: 0 };
  // A step that fails without a failed test (it crashed, or found no test) has failed all the same.
  if (code !== 0 && counts.failed === 0) counts.failed = 1;
  if (code === 0 && !step.report) counts.passed = 1;
  total.passed += counts.passed;
  total.failed += counts.failed;
  outcomes.set(step.name, code === 0);

  const seconds = ((Date.now() - began) / 1000).toFixed(0);
  console.log(`${code === 0 ? 'ok    ' : 'FAILED'} ${step.name} (${seconds} s)`);
  if (code !== 0) console.log(output.replace(/^/gm, '    '));
}

/**
 * A test file that breaks before its tests run has no failed tests, so each such file is added as
 * one failure.
 */
function jestReport() {
  const report = readReport('units.json');
  return (
    report && {
      passed: report.numPassedTests,
      failed: report.numFailedTests + report.numRuntimeErrorTestSuites,
    }
  );
}

/**
 * Flaky and skipped tests are in neither number.
 */
function playwrightReport() {
  const stats = readReport('browser.json')?.stats;
  return stats && { passed: stats.expected, failed: stats.unexpected };
}

/**
 * Gives undefined if the step never wrote its report; `runStep` then counts from zero.
 */
function readReport(file) {
  const path = `${results}/${file}`;
  return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')) : undefined;
}
