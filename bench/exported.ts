import { execFileSync } from 'node:child_process';
import path from 'node:path';

const expo = path.join(__dirname, '../node_modules/expo/bin/cli');

/** Builds an app as people get it, and answers with the folder. */
export function exported(project: string, platform: string, folder = `dist/bench-${platform}`): string {
  const output = path.join(project, folder);
  execFileSync(process.execPath, [expo, 'export', '--platform', platform, '--output-dir', output], {
    cwd: project,
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', NODE_ENV: 'production' },
  });
  return output;
}
