// Packages bring permissions along, and every one of them is a question to the people who install the app.
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

const run = promisify(execFile);

test('a store build asks for what the app uses', async () => {
  const args = [require.resolve('expo/bin/cli'), 'config', '--type', 'introspect', '--json'];
  const { stdout } = await run(process.execPath, args, { maxBuffer: 10_000_000 });
  const { android, ios } = JSON.parse(stdout)._internal.modResults;
  const permissions: { $: Record<string, string> }[] = android.manifest.manifest['uses-permission'];
  const asked = permissions
    .filter(({ $ }) => $['tools:node'] !== 'remove')
    .map(({ $ }) => $['android:name']?.replace('android.permission.', ''));
  const explained = Object.keys(ios.infoPlist).filter((key) => key.endsWith('UsageDescription'));
  expect([asked.sort(), explained.sort()]).toEqual([
    ['INTERNET', 'VIBRATE', 'WRITE_EXTERNAL_STORAGE'],
    ['NSPhotoLibraryAddUsageDescription', 'NSPhotoLibraryUsageDescription'],
  ]);
}, 120_000);
