// Whatever leaves the app, as the packages of both systems take it: pictures, paper, and what is saved.
import { backend, complaints, launch, open, pass, press, remember, until, has } from '@/testing/phone/phone';
import { fitOut, png, type Outgoing } from '@/testing/phone/sharing';

const phone = globalThis as unknown as {
  outgoing: Outgoing[];
  maySave: boolean;
  readsAfter: number;
  printed: string;
};

let password: string;
beforeAll(async () => {
  ({ password } = (await backend.post('/test/seed')).data);
  await remember('mei@example.com', password);
  // The chosen app starts, and then reads.
  phone.readsAfter = 1000;
});
beforeEach(async () => {
  phone.outgoing.length = 0;
  phone.printed = '';
  phone.maySave = true;
  await launch();
  fitOut();
});
afterEach(() => complaints.splice(0));

const find = (
  isMeant: (node: { type: unknown; props: Record<string, any>; children: unknown[] }) => boolean,
) =>
  require('@testing-library/react-native').screen.UNSAFE_root.findAll(
    (node: any) => typeof node.type === 'string' && isMeant(node),
  );
const says = (text: RegExp) =>
  find(({ type, children }) => type === 'Text' && children.some((child) => text.test(String(child)))).length >
  0;

async function shareDocument(name: RegExp, format: RegExp) {
  await open('home/asset');
  await press('button', name);
  await pass(1500);
  await press('button', 'Share');
  await press('button', format);
}

/** The page that draws a document answers as its script does. Answers with that page. */
async function drawPage(): Promise<string> {
  const source = ({ props }: { props: Record<string, any> }) => (props.newSource ?? props.source)?.html ?? '';
  const [frame] = await until(() => {
    const frames = find((node) => /"requestKey":/.test(source(node)));
    return frames.length > 0 && frames;
  });
  const html: string = source(frame);
  const requestKey = /"requestKey":\s*"([^"]+)"/.exec(html)?.[1];
  const chunk = Buffer.from(png(1170, 5000, 600_000)).toString('base64');
  for (const message of [
    { type: 'start', chunkCount: 1, length: chunk.length },
    { type: 'chunk', index: 0, chunk },
    { type: 'end' },
  ]) {
    const data = JSON.stringify({ requestKey, ...message });
    frame.props.onMessage({ nativeEvent: { data, url: 'about:blank' }, persist() {} });
  }
  return html;
}

const openChart = async () => {
  await open('ai/reports/dashboard');
  await until(() => has('button', 'Heavenly Stems (天干)'));
  await press('button', 'More');
};

test.each<[string, () => Promise<unknown>]>([
  ['notes as a picture', () => shareDocument(/^Notes on your question/, /^Image/)],
  ['notes as a PDF', () => shareDocument(/^Notes on your question/, /^PDF/)],
  ['a page as a picture', () => shareDocument(/^Names for a tea house/, /^Image/).then(drawPage)],
  ['a page as a PDF', () => shareDocument(/^Names for a tea house/, /^PDF/)],
  ['an annual report as a PDF', () => shareDocument(/^Annual report 2027/, /^PDF/)],
  ['a chart', () => openChart().then(() => press('menuitem', 'Share Bazi'))],
  [
    'a report that is downloaded',
    async () => {
      await openChart();
      await press('menuitem', 'Download');
      await press('link', /click to download/);
    },
  ],
  [
    'an answer',
    async () => {
      await press('button', 'Daily Chat');
      await press('button', 'Share');
    },
  ],
])('%s is still there when the chosen app reads it', async (_name, share) => {
  await share();
  const sent = await until(() => phone.outgoing[0], 60_000);
  await pass(2000);
  expect(sent).toMatchObject({ how: 'sheet', bytesLater: sent.bytes });
});

test('shared pages carry the code that leads to the app', async () => {
  await shareDocument(/^Names for a tea house/, /^Image/);
  expect(await drawPage()).toMatch(/"qrCodeDataUri":\s*"data:image/);
  await until(() => phone.outgoing[0]);
  await launch();
  await shareDocument(/^Names for a tea house/, /^PDF/);
  await until(() => phone.printed);
  expect(phone.printed).toMatch('data:image/png');
});

test('a picture is saved where that is allowed, and else the user is told why not', async () => {
  await open('home/asset');
  await press('button', /^Peace among/);
  await press('button', 'Download');
  await until(() => says(/Image saved/));
  expect(phone.outgoing).toMatchObject([{ how: 'library', uri: expect.stringMatching(/\.png$/) }]);
  phone.maySave = false;
  await press('button', 'Download');
  await until(() => says(/permission|allow|access/i));
  expect(phone.outgoing).toHaveLength(1);
});

test('an invitation carries the link with the code', async () => {
  await open('me/invite');
  await press('button', 'Invite');
  await until(() => phone.outgoing[0]);
  expect(phone.outgoing).toMatchObject([
    { how: 'message', uri: expect.stringMatching(/\?inviteCode=\w{6}$/) },
  ]);
});
