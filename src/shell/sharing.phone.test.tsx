// Whatever leaves the app, as the packages of both systems take it: pictures, paper, and what is saved.
import {
  back,
  backend,
  fill,
  follow,
  has,
  isAndroid,
  launch,
  open,
  pass,
  path,
  press,
  remember,
  screen,
  until,
} from '@/testing/phone/phone';
import { bytesAt, messages, outgoing, png, printedPages, user } from '@/testing/phone/sharing';

beforeAll(async () => {
  const { password } = (await backend.post('/test/seed')).data;
  await remember('mei@example.com', password);
  await launch();
});
beforeEach(async () => {
  while (path() !== '/') await (has('button', 'Cancel') ? press('button', 'Cancel') : back());
  outgoing.length = 0;
});

const openDocument = async (name: RegExp) => {
  await open('home/asset');
  await press('button', name);
};
const shareDocument = async (name: RegExp, format: RegExp) => {
  await openDocument(name);
  await press('button', 'Share');
  await press('button', format);
};

/** A page that nobody sees draws itself, and posts its picture. Answers with its text. */
async function drawPage(): Promise<string> {
  const textOf = (props: { newSource?: { html?: string } }) => props.newSource?.html ?? '';
  const { props } = await until(() =>
    screen()
      .UNSAFE_root.findAll((node) => /"requestKey":/.test(textOf(node.props)))
      .at(-1),
  );
  const text = textOf(props);
  const requestKey = /"requestKey":\s*"([^"]+)"/.exec(text)?.[1];
  const chunk = Buffer.from(png(1170, 5000)).toString('base64');
  for (const message of [
    { type: 'start', chunkCount: 1, length: chunk.length },
    { type: 'chunk', index: 0, chunk },
    { type: 'end' },
  ]) {
    props.onMessage({ nativeEvent: { data: JSON.stringify({ requestKey, ...message }) }, persist() {} });
  }
  return text;
}

const openChart = async () => {
  await open('ai/reports/dashboard');
  await until(() => has('button', 'Heavenly Stems (天干)'));
  await press('button', 'More');
};

test('shared pages carry the code that leads to the app', async () => {
  const code = /data:image\/png;base64,iVBOR/;
  await shareDocument(/^Names for a tea house/, /^Image/);
  expect(await drawPage()).toMatch(code);
  await until(() => outgoing[0]);
  await press('button', 'Share');
  await press('button', /^PDF/);
  expect(await until(() => printedPages.at(-1))).toMatch(code);
});

test('a document that is left right after the choice of a format is not shared', async () => {
  await openDocument(/^Notes on your question/);
  await press('button', 'Share');
  await press('button', /^PDF/, 0);
  await open('me/invite');
  await pass(5000);
  expect(outgoing).toHaveLength(0);
});

test('a link leads out of a document whose PDF is still being made', async () => {
  await press('button', 'Quilmar');
  await fill('Ask', 'How will 2027 be?');
  await press('button', 'Send');
  await until(() => has('button', 'Edit'));
  await press('button', 'Generate Now');
  await press('button', /Report on 2027/);
  await press('button', 'Share');
  await press('button', /^PDF/, 300);
  await follow('quilmarapp://me/invite');
  expect(has('button', 'Copy')).toBe(true);
});

test('a picture is saved where that is allowed, and else the user is told why not', async () => {
  await openDocument(/^Peace among/);
  await press('button', 'Download');
  await until(() => screen().queryByText('Image saved to photo library'));
  expect(outgoing).toMatchObject([{ to: 'photo library' }]);
  user.letsSavePictures = false;
  await press('button', 'Download');
  await until(() => screen().queryByText('Please allow access to photo library'));
  expect(outgoing).toHaveLength(1);
});

test('an invitation carries the link with the code', async () => {
  await open('me/invite');
  await press('button', 'Invite');
  expect(await until(() => messages[0])).toMatch(/\?inviteCode=\w{6}$/);
});

let last = '';
test.each<[string, () => Promise<unknown>]>([
  ['notes as a picture', () => shareDocument(/^Notes on your question/, /^Image/)],
  ['notes as a PDF', () => shareDocument(/^Notes on your question/, /^PDF/)],
  ['a page as a picture', () => shareDocument(/^Names for a tea house/, /^Image/).then(drawPage)],
  ['an annual report as a PDF', () => shareDocument(/^Annual report 2027/, /^PDF/)],
  ['a chart', () => openChart().then(() => press('menuitem', 'Share Bazi'))],
  [
    'an answer',
    async () => {
      await press('button', /^Daily Chat/);
      await press('button', 'Share');
    },
  ],
  [
    'a report that is downloaded',
    async () => {
      await openChart();
      await press('menuitem', 'Download');
      await press('link', /click\sto\sdownload/);
    },
  ],
])('%s stays until the chosen app has read it, and goes with the next share', async (_name, share) => {
  await share();
  const { uri, bytes } = await until(() => outgoing[0], 60_000);
  await pass(2000);
  expect(bytesAt(uri)).toBe(bytes);
  expect(bytesAt(last)).toBe(0);
  last = uri;
});

test('an uploaded PDF is seen inside the app, or where web views show none, in another one', async () => {
  await press('button', 'Name a Child');
  await press('button', 'Choose a file');
  await press('button', 'Names.pdf');
  if (isAndroid) expect(outgoing).toMatchObject([{ to: 'viewer', bytes: 5000 }]);
  else await until(() => has('header', 'File Details'));
});
