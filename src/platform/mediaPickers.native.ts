import { getDocumentAsync } from 'expo-document-picker';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync, UIImagePickerPreferredAssetRepresentationMode } from 'expo-image-picker';
import type { MediaPickers } from './mediaPickers';

export const mediaPickers: MediaPickers = {
  async pickImage() {
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: ['images'],
      allowsEditing: false,
      quality: 1,
      preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
    });
    const picture = assets?.[0];
    if (!picture) return null;
    const { uri, fileName: name, mimeType, fileSize: size } = picture;
    return { uri, name, mimeType, size };
  },
  async pickDocument() {
    const { assets } = await getDocumentAsync({ type: '*/*', copyToCacheDirectory: true, multiple: false });
    return assets?.[0] ?? null;
  },
  async encodeAsJpeg(uri, quality) {
    const picture = await ImageManipulator.manipulate(uri).renderAsync();
    const { uri: encoded } = await picture.saveAsync({ format: SaveFormat.JPEG, compress: quality });
    return encoded;
  },
};
