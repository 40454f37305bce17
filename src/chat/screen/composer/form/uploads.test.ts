// Pictures and documents on their way into a form.
import { mediaPickers } from '@/platform/mediaPickers';
import { pickedFiles } from '@/platform/pickedFiles';
import * as files from '../../../engine/api/files';
import { InstructionForm } from './InstructionForm';
import { SlotUploads } from './SlotUploads';
import {
  formatUploadSize,
  getDisplayFileName,
  isCommonUploadFileType,
  normalizeMaxUploadSizeInBytes,
  parseStatusCodeFromErrorMessage,
  replaceFileExtension,
} from './uploadRules';

const MB = 1024 ** 2;
const SLOT = 'face-0-slot-0';

/**
 * Opens an empty form with uploads tied to it. A message without values is noted as a bare text,
 * one with values as a pair, so the tests can compare both in order.
 */
function openForm() {
  const form = new InstructionForm();
  form.openInstructionForm({ id: 's' }, undefined);
  const told: unknown[] = [];
  const uploads = new SlotUploads({
    form,
    tell: (text, values) => told.push(values ? [text, values] : text),
  });
  return { form, uploads, told };
}

beforeEach(() => {
  // Restoring comes first: the spies that a test sets over these defaults would otherwise reach
  // into the next one.
  jest.restoreAllMocks();
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'log').mockImplementation();
  jest
    .spyOn(files, 'generateUploadSasUrl')
    .mockResolvedValue({ uploadUrl: 'put', accessUrl: 'https://read' });
  jest.spyOn(files, 'uploadFileToSasUrl').mockResolvedValue();
  // This is the size read from the device, as opposed to the one that the picker reports.
  jest.spyOn(pickedFiles, 'size').mockResolvedValue(1.2 * MB);
  jest.spyOn(mediaPickers, 'encodeAsJpeg').mockResolvedValue('file:///small.jpg');
});

const pickImage = (size: number | null) =>
  jest
    .spyOn(mediaPickers, 'pickImage')
    .mockResolvedValue({ uri: 'file:///a.png', name: 'me.png', mimeType: 'image/png', size });

test('a picture that is too large goes as a smaller one', async () => {
  const { form, uploads, told } = openForm();
  pickImage(3 * MB);
  // The picker reports 3 MB against a limit of 2 MB. The JPEG measures 1.2 MB and fits, so the
  // slot gets its address, type and size, and the name changes from me.png to me.jpg.
  await uploads.pickImageForSlot(SLOT, 2 * MB);
  expect(told).toEqual(['imageUploadSuccess']);
  expect(form.getSlotValue(SLOT)).toEqual({
    kind: 'image',
    name: 'me.jpg',
    uri: 'file:///small.jpg',
    accessUrl: 'https://read',
    uploadUrl: 'put',
    contentType: 'image/jpeg',
    size: 1.2 * MB,
  });
  expect(form.store.getState().uploading[SLOT]).toBe(false);

  // Now even the JPEG is too large. The message gives its 2.5 MB, not the 3 MB of the picked
  // picture, and the slot stays unset.
  jest.spyOn(pickedFiles, 'size').mockResolvedValue(2.5 * MB);
  await uploads.pickImageForSlot('other', 2 * MB);
  expect(told[1]).toEqual(['imageTooLargeWithSize', { currentSize: '2.5MB', maxSize: '2.0MB' }]);
  expect(form.getSlotValue('other')).toBeUndefined();
});

test('the file store has the last word on sizes, and other failures say what to do', async () => {
  const { uploads, told } = openForm();
  const fails = async (message: string) => {
    jest.spyOn(files, 'uploadFileToSasUrl').mockRejectedValue(new Error(message));
    // No limit is passed, so only the file store can refuse the picture; that is why the message
    // shows dashes for the maximum.
    await uploads.pickImageForSlot(SLOT);
  };
  pickImage(3 * MB);
  await fails('上传失败(413)');
  await fails('上传失败(403)');
  // Neither the picker nor the device knows the size now, so the refusal is told without numbers.
  jest.spyOn(pickedFiles, 'size').mockRejectedValue(new Error('gone'));
  pickImage(null);
  await fails('上传失败(413)');
  jest.spyOn(mediaPickers, 'pickImage').mockRejectedValue(new Error('Failed to read picked image'));
  await uploads.pickImageForSlot(SLOT);
  expect(told).toEqual([
    ['imageTooLargeWithSize', { currentSize: '3.0MB', maxSize: '--' }],
    'imageUploadFailedTryAnother',
    'imageTooLarge',
    'imageReadFailedTryAnother',
  ]);
});

test('only documents that agents can read are taken', async () => {
  const { form, uploads, told } = openForm();
  // Each document has 5 bytes against a limit of 4. The first is turned away for its type, before
  // its size matters; the second has a good type and fails on size.
  const pick = async (name: string, mimeType?: string) => {
    jest.spyOn(mediaPickers, 'pickDocument').mockResolvedValue({ uri: 'file:///x', name, mimeType, size: 5 });
    await uploads.pickFileForSlot(SLOT, 4);
  };
  await pick('a.exe');
  await pick('a.pdf');
  // Null means that the user picked nothing, which adds no message.
  jest.spyOn(mediaPickers, 'pickDocument').mockResolvedValue(null);
  await uploads.pickFileForSlot(SLOT);
  expect(told).toEqual([
    'fileTypeNotSupported',
    ['fileTooLargeWithSize', { currentSize: '5B', maxSize: '4B' }],
  ]);
  expect(form.getSlotValue(SLOT)).toBeUndefined();
});

test.each(['success', 'failure'])(
  'nothing is heard of an upload whose form has gone: %s',
  async (outcome) => {
    const { form, uploads, told } = openForm();
    pickImage(5);
    // The form is closed and opened anew while the upload is still running. Both have the same
    // skill id and the same slot key, so neither can show that the result belongs to the earlier
    // form.
    jest.spyOn(files, 'uploadFileToSasUrl').mockImplementation(async () => {
      expect(form.store.getState().uploading[SLOT]).toBe(true);
      form.closeInstructionForm();
      form.finishClosing();
      form.openInstructionForm({ id: 's' }, undefined);
      if (outcome === 'failure') throw new Error('上传失败(500)');
    });
    await uploads.pickImageForSlot(SLOT);
    expect(told).toEqual([]);
    // The new form must get neither the file nor a leftover busy flag.
    expect(form.store.getState()).toMatchObject({ values: {}, uploading: {} });
  },
);

test('names, types and sizes', () => {
  const isTaken = (fileName: string, mimeType?: string) => isCommonUploadFileType({ fileName, mimeType });
  // The extension counts in any case, and a name without a dot counts as one. An unknown extension
  // is saved by its type, once that is trimmed and put in lower case.
  expect([isTaken('report.PDF'), isTaken('pdf'), isTaken('data.bin', ' Application/ZIP')]).toEqual([
    true,
    true,
    true,
  ]);
  expect(isTaken('x', 'image/heif')).toBe(true);
  expect([isTaken('data.bin', 'application/octet-stream'), isTaken('constructor'), isTaken('')]).toEqual([
    false,
    false,
    false,
  ]);
  // Bytes are written whole up to 1023; above that there is one decimal, so 1536 gives 1.5KB.
  expect([undefined, 0, 1023, 1536, 2.5 * MB].map(formatUploadSize)).toEqual([
    '',
    '',
    '1023B',
    '1.5KB',
    '2.5MB',
  ]);
  expect([null, 'x', -1, '12.7', 3].map(normalizeMaxUploadSizeInBytes)).toEqual([
    undefined,
    undefined,
    undefined,
    12,
    3,
  ]);
  // The first name is decoded and loses its query, the second can't be decoded and stays, and the
  // third is empty, so the time 7 names it.
  expect(
    ['file:///a/%E5%91%BD.png?x=1', 'file:///100%.png', 'file:///a/'].map((uri) =>
      getDisplayFileName(uri, 7),
    ),
  ).toEqual(['命.png', '100%.png', 'upload_7']);
  expect(['a.b.png?x#y', 'a', ''].map((name) => replaceFileExtension(name, 7))).toEqual([
    'a.b.jpg',
    'a.jpg',
    'upload_7.jpg',
  ]);
  expect(['上传失败(413)', 'port 8630, code 404', 'none 12'].map(parseStatusCodeFromErrorMessage)).toEqual([
    413,
    404,
    undefined,
  ]);
});
