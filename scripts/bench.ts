// `npm run bench [-- words]`: runs the measurements of bench/ (those whose name contains one of the words) and prints
// each as a ratio to its yardstick, as a table and as JSON. It reports; it never fails a build.
import { readdirSync } from 'node:fs';
import path from 'node:path';
import type { Measurement, MeasurementFile } from '../bench/measurement';

const ROUNDS = 15;
const SAMPLE_MS = 10;

interface Result {
  name: string;
  ratio: number;
  /** The middle half of the rounds. */
  spread: [number, number];
  limit?: number;
}

async function main() {
  const words = process.argv.slice(2);
  const results: Result[] = [];
  const files = await loadMeasurements();
  for (const measurement of files.flatMap(({ measurements }) => measurements)) {
    if (words.length > 0 && !words.some((word) => measurement.name.includes(word))) continue;
    results.push(await measure(measurement));
  }
  await Promise.all(files.map(({ end }) => end?.()));
  console.table(
    results.map(({ name, ratio, spread, limit }) => ({
      name,
      ratio: round(ratio),
      'middle half': spread.map(round).join(' – '),
      limit: limit ?? '',
      '': limit !== undefined && ratio > limit ? 'OVER' : '',
    })),
  );
  console.log(JSON.stringify(results));
}

function loadMeasurements(): Promise<MeasurementFile[]> {
  const files = readdirSync(path.join(__dirname, '../bench')).filter((file) => file.endsWith('.bench.ts'));
  return Promise.all(files.sort().map((file) => import(`../bench/${file}`) as Promise<MeasurementFile>));
}

async function measure({ name, run, yardstick, limit, unit = 'time' }: Measurement): Promise<Result> {
  if (unit === 'bytes') {
    const ratio = Number(await run()) / Number(await yardstick());
    return { name, ratio, spread: [ratio, ratio], limit };
  }
  const takesItsTime = unit === 'milliseconds';
  const runTimes = takesItsTime ? 1 : await repetitions(run);
  const yardstickTimes = takesItsTime ? 1 : await repetitions(yardstick);
  const timed = async (job: () => unknown, times: number) =>
    takesItsTime ? Number(await job()) : time(job, times);
  const ratios: number[] = [];
  // Both in every round, so that a busy machine slows them alike.
  for (let round = 0; round < ROUNDS; round++) {
    ratios.push((await timed(run, runTimes)) / (await timed(yardstick, yardstickTimes)));
  }
  ratios.sort((a, b) => a - b);
  const at = (share: number) => ratios[Math.floor(share * (ratios.length - 1))] ?? NaN;
  return { name, ratio: at(0.5), spread: [at(0.25), at(0.75)], limit };
}

/** How often a job has to run for the clock to see it. */
async function repetitions(job: () => unknown) {
  let times = 1;
  while ((await time(job, times)) * times < SAMPLE_MS && times < 1e6) times *= 2;
  return times;
}

/** Milliseconds for one run. */
async function time(job: () => unknown, times: number) {
  const began = performance.now();
  for (let i = 0; i < times; i++) {
    const pending = job();
    if (pending instanceof Promise) await pending;
  }
  return (performance.now() - began) / times;
}

const round = (value: number) => Number(value.toPrecision(3));

void main();
