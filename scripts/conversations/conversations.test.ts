import { execFile } from 'node:child_process';
import path from 'node:path';

test('conversations end well, whatever the day brings', async () => {
  const root = path.join(__dirname, '../..');
  const tsx = path.join(root, 'node_modules/.bin/tsx');
  const told = await new Promise<string>((resolve) =>
    execFile(tsx, ['scripts/conversations', '8'], { cwd: root }, (_error, output, complaints) =>
      resolve(output + complaints),
    ),
  );
  expect(told).toMatch(/^\n8 of 8 conversations ended well, with [1-9]\d* messages\n$/);
});
