import { requireOptionalNativeModule } from 'expo';
import { File } from 'expo-file-system';
import * as native from 'expo-image-picker';

import { fromOtherApp } from '../app-state/otherApp';
import { bringDocument } from './bringDocument';
import type { ChosenFile, PhotoOptions, Pickers, VideoOptions } from './port';

const photo = ({ square = false, crop = false, quality = 1 }: PhotoOptions): native.ImagePickerOptions => ({
  mediaTypes: 'images',
  quality,
  exif: false,
  allowsEditing: square || crop,
  ...(square ? { aspect: [1, 1] } : {}),
});

const video = ({ maxSeconds }: VideoOptions): native.ImagePickerOptions => ({
  mediaTypes: 'videos',
  quality: 1,
  videoMaxDuration: maxSeconds,
});

const several = (limit: number): native.ImagePickerOptions =>
  limit > 1 ? { allowsMultipleSelection: true, orderedSelection: true, selectionLimit: limit } : {};

const chosen = ({ assets }: native.ImagePickerResult): ChosenFile[] =>
  (assets ?? []).map(({ uri, mimeType, fileSize, fileName, duration, width, height }) => ({
    uri,
    mime: mimeType ?? null,
    // the phone tells the size of the original, and the quality may have made a smaller file of it
    size: new File(uri).size || fileSize || null,
    name: fileName ?? null,
    durationMs: duration ?? null,
    // 0 stands for unknown
    width: width || null,
    height: height || null,
  }));

/** Before Android 10 the camera also asks to write to the phone's storage, and a refusal is an error. */
const isRefusal = (error: unknown) => (error as { code?: unknown }).code === 'ERR_USER_REJECTED_PERMISSIONS';

async function openCamera(options: native.ImagePickerOptions): Promise<ChosenFile[]> {
  try {
    return chosen(await native.launchCameraAsync(options));
  } catch (error) {
    if (isRefusal(error)) return [];
    throw error;
  }
}

export const pickers: Pickers = {
  allowCamera: async () => (await native.requestCameraPermissionsAsync()).granted,
  allowLibrary: async () => true, // the system's own picker hands out what was chosen, and nothing else
  takePhoto: (options) => openCamera(photo(options)),
  async choosePhotos({ limit, ...options }) {
    return chosen(await native.launchImageLibraryAsync({ ...photo(options), ...several(limit) }));
  },
  recordVideo: (options) => openCamera(video(options)),
  chooseVideo: async (options) =>
    chosen(
      await native.launchImageLibraryAsync({ ...video(options), allowsEditing: options.maxSeconds !== undefined }),
    ),
  async chooseMedia({ kinds, limit = 1 }) {
    const mediaTypes = kinds.map((kind) => `${kind}s` as const);
    const result = await native.launchImageLibraryAsync({ mediaTypes, quality: 1, exif: false, ...several(limit) });
    return chosen(result).slice(0, limit);
  },
  hasDocuments: () => requireOptionalNativeModule('ExpoDocumentPicker') !== null,
  async chooseDocuments(mimes, { limit = 1, maxBytes = Infinity } = {}) {
    const { getDocumentAsync } = await import('expo-document-picker');
    const options = { type: [...mimes], copyToCacheDirectory: false, multiple: limit > 1 };
    const { assets } = await fromOtherApp(getDocumentAsync(options));
    return Promise.all(
      (assets ?? []).slice(0, limit).map(async ({ uri, mimeType, size, name }) => ({
        uri: (size ?? 0) > maxBytes ? '' : await bringDocument(uri, name),
        mime: mimeType ?? null,
        size: size ?? null,
        name,
      })),
    );
  },
};
