import { requireOptionalNativeModule } from 'expo';
import * as native from 'expo-image-picker';

import type { ChosenFile, PhotoOptions, Pickers } from './port';

const photo = ({ square = false }: PhotoOptions): native.ImagePickerOptions => ({
  mediaTypes: 'images',
  quality: 1,
  exif: false,
  ...(square ? { allowsEditing: true, aspect: [1, 1] } : {}),
});

const chosen = ({ assets }: native.ImagePickerResult): ChosenFile[] =>
  (assets ?? []).map(({ uri, mimeType, fileSize, fileName }) => ({
    uri,
    mime: mimeType ?? null,
    size: fileSize ?? null,
    name: fileName ?? null,
  }));

/** Before Android 10 the camera also asks to write to the phone's storage, and a refusal is an error. */
const isRefusal = (error: unknown) => (error as { code?: unknown }).code === 'ERR_USER_REJECTED_PERMISSIONS';

export const pickers: Pickers = {
  allowCamera: async () => (await native.requestCameraPermissionsAsync()).granted,
  async takePhoto(options) {
    try {
      return chosen(await native.launchCameraAsync(photo(options)));
    } catch (error) {
      if (isRefusal(error)) return [];
      throw error;
    }
  },
  async choosePhotos({ limit, ...options }) {
    const several = limit > 1 ? { allowsMultipleSelection: true, orderedSelection: true, selectionLimit: limit } : {};
    return chosen(await native.launchImageLibraryAsync({ ...photo(options), ...several }));
  },
  hasDocuments: () => requireOptionalNativeModule('ExpoDocumentPicker') !== null,
  async chooseDocuments(mimes) {
    const { getDocumentAsync } = await import('expo-document-picker');
    const { assets } = await getDocumentAsync({ type: [...mimes], copyToCacheDirectory: true });
    return (assets ?? []).map(({ uri, mimeType, size, name }) => ({
      uri,
      mime: mimeType ?? null,
      size: size ?? null,
      name,
    }));
  },
};
