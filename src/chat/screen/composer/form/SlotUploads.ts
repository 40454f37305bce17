/*
 * Lets the user pick a picture or a document, checks it against the limit, uploads it and writes
 * the resulting addresses into a slot of the form. Each pick first takes a watch on the open form
 * and asks it again after the slow steps, so a late result cannot land in a form that was closed
 * or filled anew. Both kinds share uploadFileToSlot, which marks the slot as uploading, and both
 * report their outcome through tell. A third path opens a document that was uploaded before.
 */
import { logFailure } from '@/core/logs/logFailure';
import { recordOf, textOf } from '@/core/util/json';
import { documentApps } from '@/platform/documentApps';
import { links } from '@/platform/links';
import { mediaPickers, type PickedFile } from '@/platform/mediaPickers';
import { pickedFiles } from '@/platform/pickedFiles';
import { generateUploadSasUrl, uploadFileToSasUrl } from '../../../engine/api/files';
import type { InstructionForm } from './InstructionForm';
import type { UploadedSlotFile } from './slots';
import {
  formatUploadSize,
  getDisplayFileName,
  getMimeTypeByFileName,
  isCommonUploadFileType,
  normalizeMaxUploadSizeInBytes,
  parseStatusCodeFromErrorMessage,
  replaceFileExtension,
} from './uploadRules';

/** A file on its way into a slot. */
type LocalFile = Pick<UploadedSlotFile, 'kind' | 'name' | 'uri' | 'contentType' | 'size'>;

interface UploadSurroundings {
  form: InstructionForm;
  /** Shows a text of the conversation, given by the last part of its key. */
  tell: (text: string, values?: Record<string, string>) => void;
}

/** Brings pictures and documents of the user into the slots of the form. What comes after the form has gone is dropped. */
export class SlotUploads {
  constructor(private readonly around: UploadSurroundings) {}

  async pickImageForSlot(slotKey: string, maxSize?: number): Promise<void> {
    // Taken before the picker opens, so that a form closed in the meantime already counts as gone.
    const isCurrent = this.around.form.watch();
    const limit = normalizeMaxUploadSizeInBytes(maxSize);
    // Lives outside the try so that the catch can still name the size when the server refuses the
    // file with status 413.
    let size: number | undefined;
    try {
      const picked = await mediaPickers.pickImage();
      if (!picked) return;
      const picture = await this.prepareImage(picked, limit);
      size = picture.size;
      if (!isCurrent()) return;
      // This is the size after a possible second encoding, so a picture is refused only if the
      // JPEG is too large as well.
      if (isTooLarge(size, limit)) return this.tellTooLarge('image', size, limit);
      if (await this.uploadFileToSlot(isCurrent, slotKey, picture)) this.around.tell('imageUploadSuccess');
    } catch (error) {
      // Once the form has gone, a failure is neither logged nor told.
      if (!isCurrent()) return;
      logFailure('[Instruction][IMAGE_UPLOAD] failed:', error);
      if (parseStatusCodeFromErrorMessage(error) === 413) return this.tellTooLarge('image', size, limit);
      this.around.tell(isUnreadable(error) ? 'imageReadFailedTryAnother' : 'imageUploadFailedTryAnother');
    }
  }

  async pickFileForSlot(slotKey: string, maxSize?: number): Promise<void> {
    const isCurrent = this.around.form.watch();
    const limit = normalizeMaxUploadSizeInBytes(maxSize);
    let size: number | undefined;
    try {
      const picked = await mediaPickers.pickDocument();
      if (!picked || !isCurrent()) return;
      // The type check below may go by the extension, so the name has to be settled first.
      const name = nameOf(picked, `file_${Date.now()}`);
      if (!isCommonUploadFileType({ fileName: name, mimeType: picked.mimeType })) {
        return this.around.tell('fileTypeNotSupported');
      }
      // The file system is asked only if the picker gave no size. That wait is why the form is
      // checked again.
      size = picked.size ?? (await getLocalFileSize(picked.uri));
      if (!isCurrent()) return;
      if (isTooLarge(size, limit)) return this.tellTooLarge('file', size, limit);
      const contentType = picked.mimeType || getMimeTypeByFileName(name, 'application/octet-stream');
      const file: LocalFile = { kind: 'file', name, uri: picked.uri, contentType, size };
      if (await this.uploadFileToSlot(isCurrent, slotKey, file)) this.around.tell('fileUploadSuccess');
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('[Instruction][FILE_UPLOAD] failed:', error);
      if (parseStatusCodeFromErrorMessage(error) === 413) return this.tellTooLarge('file', size, limit);
      this.around.tell('fileUploadFailed');
    }
  }

  /** Shows an uploaded document: inside the app if it can, else in another one. */
  async openSlotFile(file: UploadedSlotFile): Promise<void> {
    const isCurrent = this.around.form.watch();
    try {
      if (await documentApps.open(file)) return;
      // The preview is drawn inside the sheet, so it makes sense only while the same form is open.
      const canOpen = await links.canOpen(file.accessUrl);
      if (!isCurrent()) return;
      if (canOpen) this.around.form.showPreview('filePreview', file.accessUrl);
      else this.around.tell('cannotOpenFileTemporarily');
    } catch (error) {
      logFailure('[Instruction][OPEN_FILE_IN_WEBVIEW] failed:', error);
      this.around.tell('openFailed');
    }
  }

  /** A picture that is too large gets another chance as a JPEG. */
  private async prepareImage(picked: PickedFile, limit: number | undefined): Promise<LocalFile> {
    const name = nameOf(picked, `image_${Date.now()}.jpg`);
    const contentType = picked.mimeType || getMimeTypeByFileName(name, 'image/jpeg');
    // The copy comes first, so measuring, encoding and uploading all work on a file that the
    // picker does not own.
    const uri = await copyToUploadCache(picked.uri, name);
    const size = picked.size ?? (await getLocalFileSize(uri));
    const picture: LocalFile = { kind: 'image', name, uri, contentType, size };
    // Encoded once at most. With a limit of 5 MB, a 7 MB picture that shrinks to 3 MB passes; one
    // that shrinks to 6 MB is refused by pickImageForSlot.
    return isTooLarge(size, limit) ? reencodeImageAsJpeg(picture) : picture;
  }

  /** Answers whether the slot was filled. */
  private async uploadFileToSlot(
    isCurrent: () => boolean,
    slotKey: string,
    file: LocalFile,
  ): Promise<boolean> {
    const { form } = this.around;
    if (!isCurrent()) return false;
    // While this mark stands, the sheet's generate button is disabled.
    form.setUploading(slotKey, true);
    try {
      const { name: fileName, contentType, uri: fileUri } = file;
      const { uploadUrl, accessUrl } = await generateUploadSasUrl({
        fileName,
        contentType,
        if_overlap: true,
      });
      await uploadFileToSasUrl({ uploadUrl, fileUri, contentType });
      if (!isCurrent()) return false;
      // Written only after the upload has ended, so the slot never points to a file that is still
      // on its way.
      form.setSlotValue(slotKey, { ...file, uploadUrl, accessUrl });
      return true;
    } finally {
      // A later form may have a slot with the same key, and an old upload must not clear its mark.
      // The marks of a form that has gone are emptied by startAnew.
      if (isCurrent()) form.setUploading(slotKey, false);
    }
  }

  private tellTooLarge(kind: LocalFile['kind'], size: number | undefined, limit: number | undefined): void {
    // If only one of the two texts is empty, '--' takes its place; if both are, a wording without
    // sizes is used.
    const [currentSize, maxSize] = [formatUploadSize(size), formatUploadSize(limit)];
    if (!currentSize && !maxSize) return this.around.tell(`${kind}TooLarge`);
    this.around.tell(`${kind}TooLargeWithSize`, {
      currentSize: currentSize || '--',
      maxSize: maxSize || '--',
    });
  }
}

/** A size that nobody knows is left to the file store. */
const isTooLarge = (size: number | undefined, limit: number | undefined): boolean =>
  size !== undefined && limit !== undefined && size > limit;

/**
 * A blank name is passed over like a missing one, which is why this uses || and not ??.
 */
const nameOf = ({ name, uri }: PickedFile, otherwise: string): string =>
  name?.trim() || getDisplayFileName(uri, Date.now()) || otherwise;

/** The picker may take its own file away before the upload ends. */
async function copyToUploadCache(uri: string, fileName: string): Promise<string> {
  // Keeps two copies made in the same millisecond apart; the slice drops the leading '0.'.
  const random = Math.random().toString(36).slice(2, 8);
  // Of the user's file name only the ending is kept: 'Trip.HEIC' gives '.HEIC', and a name without
  // one gives nothing.
  const extension = /\.[a-z0-9]+$/i.exec(fileName)?.[0] ?? '';
  try {
    // If the copy yields nothing or fails, the upload goes on with the original file.
    return (await pickedFiles.copy(uri, `agent-upload-${Date.now()}-${random}${extension}`)) ?? uri;
  } catch (error) {
    logFailure('[Instruction][IMAGE_UPLOAD][COPY_CACHE] failed:', error);
    return uri;
  }
}

async function getLocalFileSize(uri: string): Promise<number | undefined> {
  if (!uri) return undefined;
  // A failure here only means that the size is unknown, and isTooLarge lets such a file through.
  try {
    return await pickedFiles.size(uri);
  } catch (error) {
    logFailure('[Instruction][UPLOAD][GET_FILE_SIZE] failed:', error);
    return undefined;
  }
}

async function reencodeImageAsJpeg(picture: LocalFile): Promise<LocalFile> {
  const uri = await mediaPickers.encodeAsJpeg(picture.uri, 0.8);
  const name = replaceFileExtension(picture.name, Date.now());
  // Name, type and size must follow the new content; the old size would make the caller refuse a
  // picture that now fits.
  return { ...picture, uri, name, contentType: 'image/jpeg', size: await getLocalFileSize(uri) };
}

/** How the system words it that a picture is damaged, or lies somewhere else than on the phone. */
const isUnreadable = (error: unknown): boolean =>
  /Cannot load representation of type public\.jpeg|Failed to read picked image/.test(
    textOf(recordOf(error).message),
  );
