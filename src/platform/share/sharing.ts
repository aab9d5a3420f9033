import { isAvailableAsync, shareAsync } from 'expo-sharing';
import { Share } from 'react-native';

import { fromOtherApp } from '../app-state/otherApp';
import { files } from '../files/files';
import { SHARED_FOLDER } from './paperFolders';
import type { Sharing } from './port';

export const sharing: Sharing = {
  isAvailable: isAvailableAsync,
  async share(path, { mime, uti, title }) {
    // the other app may read long after its dialog is gone, so it gets a copy, which stays until the next start
    const copy = `${SHARED_FOLDER}/${Date.now()}/${path.slice(path.lastIndexOf('/') + 1)}` as const;
    files.write(copy, files.read(path));
    await fromOtherApp(shareAsync(files.uri(copy), { mimeType: mime, UTI: uti, dialogTitle: title }));
  },
  async shareText(message) {
    await Share.share({ message });
  },
};
