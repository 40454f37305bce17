import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

const run = promisify(execFile);

/** What a build with these settings writes into the native projects. */
async function nativeFiles(settings: Record<string, string> = {}) {
  const args = [require.resolve('expo/bin/cli'), 'config', '--type', 'introspect', '--json'];
  const env = { ...process.env, ...settings };
  const { stdout } = await run(process.execPath, args, { env, maxBuffer: 10_000_000 });
  const { android, ios } = JSON.parse(stdout)._internal.modResults;
  return { manifest: android.manifest.manifest, strings: android.strings, ios };
}

// Packages bring permissions along, and every one of them is a question to the people who install the app.
test('a store build asks for what the app uses', async () => {
  const { manifest, ios } = await nativeFiles();
  const permissions: { $: Record<string, string> }[] = manifest['uses-permission'];
  const asked = permissions
    .filter(({ $ }) => $['tools:node'] !== 'remove')
    .map(({ $ }) => $['android:name']?.replace('android.permission.', ''));
  const explained = Object.keys(ios.infoPlist).filter((key) => key.endsWith('UsageDescription'));
  expect([asked.sort(), explained.sort()]).toEqual([
    ['INTERNET', 'VIBRATE', 'WRITE_EXTERNAL_STORAGE'],
    ['NSPhotoLibraryAddUsageDescription', 'NSPhotoLibraryUsageDescription'],
  ]);
});

test('a store build finds its updates, and web links of its hosts open it', async () => {
  const url = 'https://updates.maker.test/app';
  const { manifest, strings, ios } = await nativeFiles({
    UPDATES_URL: url,
    RUNTIME_VERSION: '7',
    ASSOCIATED_DOMAIN_1: 'applinks:Go.maker.test',
    ASSOCIATED_DOMAIN_2: 'maker.test',
  });
  expect(ios.expoPlist).toMatchObject({
    EXUpdatesEnabled: true,
    EXUpdatesURL: url,
    EXUpdatesRuntimeVersion: '7',
  });
  expect(ios.entitlements).toMatchObject({
    'com.apple.developer.associated-domains': ['applinks:go.maker.test', 'applinks:maker.test'],
  });

  const [{ 'meta-data': settings, activity }] = manifest.application;
  for (const [name, value] of [
    ['ENABLED', 'true'],
    ['EXPO_UPDATE_URL', url],
    ['EXPO_RUNTIME_VERSION', '@string/expo_runtime_version'],
  ]) {
    expect(settings).toContainEqual({
      $: { 'android:name': `expo.modules.updates.${name}`, 'android:value': value },
    });
  }
  expect(strings.resources.string).toContainEqual({ $: { name: 'expo_runtime_version' }, _: '7' });
  for (const host of ['go.maker.test', 'maker.test']) {
    const link = { $: { 'android:scheme': 'https', 'android:host': host } };
    expect(activity[0]['intent-filter']).toContainEqual(
      expect.objectContaining({ $: expect.objectContaining({ 'android:autoVerify': 'true' }), data: [link] }),
    );
  }
});
