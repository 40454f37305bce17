// Files, pictures, paper and the ways out of the app, as the packages' native halves answer.

const isAndroid = process.env.EXPO_OS === 'android';

export interface Outgoing {
  how: 'sheet' | 'library' | 'album' | 'message';
  uri: string;
  bytes: number;
  /** What the other app finds when it reads, a moment after the sheet has closed. */
  bytesLater?: number;
  options?: object;
}
const world = globalThis as unknown as { outgoing: Outgoing[]; maySave: boolean; readsAfter: number };
world.outgoing = [];
world.maySave = true;
/** Milliseconds from the choice of an app until it reads the file. */
world.readsAfter = 0;

const files = () => require('expo-file-system') as typeof import('expo-file-system');
const sizeOf = (uri: string) => {
  const { File } = files();
  const file = new File(uri);
  return file.exists ? file.size : -1;
};
function put(uri: string, bytes: Uint8Array) {
  const { File } = files();
  const file = new File(uri);
  if (!file.exists) file.create({ intermediates: true });
  file.write(bytes);
  return file.uri;
}
const unique = () => Math.random().toString(36).slice(2);

export function png(width: number, height: number, bytes = 900_000) {
  const content = new Uint8Array(bytes);
  const view = new DataView(content.buffer);
  view.setUint32(0, 0x89504e47);
  view.setUint32(4, 0x0d0a1a0a);
  view.setUint32(8, 13);
  view.setUint32(12, 0x49484452);
  view.setUint32(16, width);
  view.setUint32(20, height);
  return content;
}

let isFirst = true;
const viewMethods = {
  measure(done: (...box: number[]) => void) {
    isFirst = true;
    done(0, 0, 390, 844, 0, 0);
  },
  measureInWindow: (done: (...box: number[]) => void) => done(0, 0, 390, 844),
  measureLayout(_to: object, done: (...box: number[]) => void) {
    // All that is in the page lies in its first part.
    done(0, isFirst ? 0 : 844, 390, isFirst ? 844 : 0);
    isFirst = false;
  },
};

/** What a launch of a store build finds. */
export function fitOut() {
  Object.assign(require('react-native').View.prototype, viewMethods);
}

export function packPictures() {
  const { registerAsset, getAssetByID } = require('@react-native/assets-registry/registry');
  // In tests every packaged picture has this number.
  if (!getAssetByID(1))
    registerAsset({
      __packager_asset: true,
      httpServerLocation: '/assets/assets/images',
      width: 200,
      height: 200,
      scales: [1],
      hash: 'abc',
      name: 'qrcode',
      type: 'png',
    });
}

/** The system's sheet for words and links. Android doesn't tell whether anybody was chosen. */
export const messageSheets = {
  ShareModule: {
    async share({ message }: { message: string }) {
      world.outgoing.push({ how: 'message', uri: message, bytes: message.length });
      return { action: 'sharedAction' };
    },
  },
  ActionSheetManager: {
    showShareActionSheetWithOptions(
      { message }: { message: string },
      _failed: (error: object) => void,
      done: (isShared: boolean, app: string | null) => void,
    ) {
      world.outgoing.push({ how: 'message', uri: message, bytes: message.length });
      done(true, 'com.apple.UIKit.activity.Message');
    },
  },
};

export const viewShot = {
  async captureRef(_view: number, { format }: { format: string }) {
    const name = `${unique()}.${format}`;
    // iOS answers with a path, Android with an address.
    const place = isAndroid
      ? `file:///mock/cache/ReactNative-snapshot-image${name}`
      : `/mock/tmp/ReactABI/${name}`;
    put(place, png(1170, 2532));
    return place;
  },
};

class Image {
  constructor(
    private readonly width: number,
    private readonly height: number,
  ) {}
  async saveAsync({ format = 'jpeg', base64 = false } = {}) {
    const uri = put(`file:///mock/cache/ImageManipulator/${unique()}.${format}`, new Uint8Array(6000));
    return { uri, width: this.width, height: this.height, base64: base64 ? 'A'.repeat(8000) : null };
  }
  release() {}
}
class Manipulation {
  private size = { width: 1170, height: 2532 };
  constructor(private readonly uri: string) {}
  crop({ width, height }: { width: number; height: number }) {
    this.size = { width, height };
    return this;
  }
  resize({ width = 240 }: { width?: number }) {
    this.size = { width, height: Math.round((this.size.height * width) / this.size.width) };
    return this;
  }
  async renderAsync() {
    if (!this.uri.startsWith('data:') && sizeOf(this.uri) <= 0)
      throw new Error(`Could not load the image ${this.uri}`);
    return new Image(this.size.width, this.size.height);
  }
  release() {}
}

class Asset {
  constructor(readonly id: string) {}
  static async create(uri: string) {
    const bytes = sizeOf(uri);
    if (bytes <= 0) throw new Error('The file does not exist');
    if (/\.pdf$/i.test(uri)) throw new Error('Unsupported file type');
    world.outgoing.push({ how: 'library', uri, bytes });
    return new Asset(`content://media/${unique()}`);
  }
  async getUri() {
    return this.id;
  }
}
class Album {
  constructor(readonly id: string) {}
  static async create(name: string) {
    world.outgoing.push({ how: 'album', uri: name, bytes: 0 });
    return new Album(name);
  }
}

const listener = () => ({ remove() {} });
export const sharingModules: Record<string, object> = {
  ExpoImageManipulator: { manipulate: (uri: string) => new Manipulation(uri), Context: Manipulation, Image },
  ExpoSharing: {
    async shareAsync(uri: string, options: object) {
      const bytes = sizeOf(uri);
      if (bytes < 0) throw new Error("You don't have access to the provided file");
      const outgoing: Outgoing = { how: 'sheet', uri, bytes, options };
      world.outgoing.push(outgoing);
      // Android answers once an app has been chosen, and that app reads when it comes to it.
      if (isAndroid) setTimeout(() => (outgoing.bytesLater = sizeOf(uri)), world.readsAfter);
      else outgoing.bytesLater = bytes;
    },
  },
  ExpoMediaLibraryNext: {
    Asset,
    Album,
    Query: class {
      run() {}
    },
    requestPermissionsAsync: async () => ({
      status: world.maySave ? 'granted' : 'denied',
      granted: world.maySave,
    }),
    getPermissionsAsync: async () => ({ status: 'granted', granted: true }),
    addListener: listener,
  },
  ExpoPrint: {
    Orientation: { portrait: 'portrait', landscape: 'landscape' },
    async printToFileAsync({ html }: { html: string }) {
      if (!html) throw new Error('Nothing to print');
      (globalThis as any).printed = html;
      const uri = put(
        `file:///mock/cache/Print/${unique()}.pdf`,
        new TextEncoder().encode(`%PDF-1.4${html}`.padEnd(3000)),
      );
      return { uri, numberOfPages: 1 };
    },
  },
  ExpoAsset: {
    // Pictures of the package lie beside the scripts on iOS.
    downloadAsync: async (url: string, _hash: string, type: string) =>
      put(
        url.startsWith('file:') ? url : `file:///mock/cache/ExponentAsset-${unique()}.${type}`,
        png(200, 200, 4000),
      ),
  },
  ExponentFileSystem: {
    documentDirectory: 'file:///mock/document/',
    cacheDirectory: 'file:///mock/cache/',
    bundleDirectory: 'file:///mock/bundle/',
    addListener: listener,
    removeListeners() {},
    async downloadResumableStartAsync(url: string, uri: string, _id: string, { headers = {} } = {}) {
      const answer = await fetch(url, { headers });
      put(uri, new Uint8Array(await answer.arrayBuffer()));
      return {
        uri,
        status: answer.status,
        headers: {},
        mimeType: answer.headers.get('content-type'),
        md5: undefined,
      };
    },
  },
};
