// Files, pictures, paper and the ways out of the app, as the packages' native halves answer.

interface Outgoing {
  to: 'other app' | 'photo library' | 'viewer';
  uri: string;
  bytes: number;
}
/** What has left the app. */
export const outgoing: Outgoing[] = [];
export const messages: string[] = [];
export const printedPages: string[] = [];
export const user = { letsSavePictures: true };

const isAndroid = process.env.EXPO_OS === 'android';
const CACHE = 'file:///mock/cache/';

// Each launch has files of its own.
const fileClass = () => (require('expo-file-system') as typeof import('expo-file-system')).File;
const fileAt = (uri: string) => new (fileClass())(uri);
export const bytesAt = (uri: string) => (fileAt(uri).exists ? fileAt(uri).size : 0);

function put(uri: string, content: Uint8Array): string {
  const file = fileAt(uri);
  file.create({ intermediates: true, overwrite: true });
  file.write(content);
  return uri;
}

function send(to: Outgoing['to'], uri: string) {
  const bytes = bytesAt(uri);
  if (bytes === 0) throw new Error(`There is no file at ${uri}`);
  outgoing.push({ to, uri, bytes });
}

let names = 0;
const newName = () => `${++names}`;

/** The head of a picture, and as many bytes as it would have. */
export function png(width: number, height: number): Uint8Array {
  const content = new Uint8Array(900_000);
  const view = new DataView(content.buffer);
  [0x89504e47, 0x0d0a1a0a, 13, 0x49484452, width, height].forEach((word, at) => view.setUint32(4 * at, word));
  return content;
}

/** What each launch finds: addresses for other apps, the pictures of the package, and a system that measures views. */
export function fitOut() {
  Object.defineProperty(fileClass().prototype, 'contentUri', {
    get(this: { uri: string }) {
      return this.uri.replace('file:', 'content:');
    },
  });

  const { getAssetByID, registerAsset } = require('@react-native/assets-registry/registry');
  const picture = { name: 'picture', type: 'png', hash: 'abc', width: 200, height: 200, scales: [1] };
  // In tests every packaged picture has the number 1.
  if (!getAssetByID(1)) registerAsset({ ...picture, httpServerLocation: '/assets/images' });

  type Answer = (...box: number[]) => void;
  const { default: view } = jest.requireActual('@react-native/jest-preset/jest/MockNativeMethods');
  // Menus ask where their button is.
  view.measureInWindow.mockImplementation((answer: Answer) => answer(20, 300, 52, 52));
  view.measure.mockImplementation((answer: Answer) => answer(0, 0, 390, 844));
  // All that is in a page lies in its first part.
  const filled = new WeakSet();
  view.measureLayout.mockImplementation((page: object, answer: Answer) => {
    answer(0, 0, 390, filled.has(page) ? 0 : 844);
    filled.add(page);
  });
}

/** The sheet for words and links. */
export const messageSheets = {
  ShareModule: {
    async share({ message }: { message: string }) {
      messages.push(message);
      return { action: 'sharedAction' };
    },
  },
  ActionSheetManager: {
    showShareActionSheetWithOptions(
      { message }: { message: string },
      _onError: () => void,
      onDone: (isShared: boolean) => void,
    ) {
      messages.push(message);
      onDone(true);
    },
  },
};

export const viewShot = {
  // iOS answers with a path, Android with an address.
  captureRef: async () => put(`${isAndroid ? CACHE : '/mock/tmp/'}${newName()}.png`, png(1170, 2532)),
};

const manipulation = {
  crop: () => manipulation,
  resize: () => manipulation,
  renderAsync: async () => manipulation,
  saveAsync: async () => ({
    uri: put(`${CACHE}ImageManipulator/${newName()}.jpg`, new Uint8Array(6000)),
    base64: 'A'.repeat(8000),
  }),
};

class MediaAsset {
  static async create(uri: string) {
    if (!uri.endsWith('.png')) throw new Error('Only pictures and films');
    send('photo library', uri);
    return new MediaAsset();
  }
}

export const sharingModules = {
  ExpoImageManipulator: { manipulate: () => manipulation },
  // Android's sheet closes when the chosen app opens, which hasn't read anything yet.
  ExpoSharing: { shareAsync: async (uri: string) => send('other app', uri) },
  ExpoIntentLauncher: {
    async startActivity(_action: string, { data }: { data: string }) {
      send('viewer', data.replace('content:', 'file:'));
      return { resultCode: 0 };
    },
  },
  ExpoDocumentPicker: {
    async getDocumentAsync() {
      const uri = put(`${CACHE}DocumentPicker/${newName()}.pdf`, new Uint8Array(5000));
      return { assets: [{ uri, name: 'Names.pdf', mimeType: 'application/pdf', size: 5000 }] };
    },
  },
  ExpoMediaLibraryNext: {
    Asset: MediaAsset,
    Album: class {},
    Query: class {},
    async requestPermissionsAsync(_isForAdding: boolean, media: string[] = []) {
      if (media.includes('photo')) throw new Error('Expo Go gives no access to pictures');
      return { status: user.letsSavePictures ? 'granted' : 'denied' };
    },
  },
  ExpoPrint: {
    Orientation: {},
    async printToFileAsync({ html }: { html: string }) {
      printedPages.push(html);
      return { uri: put(`${CACHE}Print/${newName()}.pdf`, new Uint8Array(3000)) };
    },
  },
  ExpoAsset: {
    // On iOS the pictures of the package are files, on Android they are resources.
    downloadAsync: async (url: string) =>
      put(url.startsWith('file:') ? url : `${CACHE}ExponentAsset.png`, png(200, 200)),
  },
  ExponentFileSystem: {
    addListener: () => ({ remove() {} }),
    async downloadResumableStartAsync(url: string, uri: string, _id: string, options: RequestInit) {
      const answer = await fetch(url, options);
      put(uri, new Uint8Array(await answer.arrayBuffer()));
      return { uri, status: answer.status, mimeType: answer.headers.get('content-type') };
    },
  },
};
