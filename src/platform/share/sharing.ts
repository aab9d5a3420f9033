import { File } from 'expo-file-system';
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
    const copy = new File(files.uri(`${SHARED_FOLDER}/${Date.now()}/${path.slice(path.lastIndexOf('/') + 1)}`));
    copy.parentDirectory.create({ intermediates: true, idempotent: true });
    // by the phone itself: a design's video has more bytes than an app may hold
    await new File(files.uri(path)).copy(copy);
    await fromOtherApp(shareAsync(copy.uri, { mimeType: mime, UTI: uti, dialogTitle: title }));
  },
  async shareText(message) {
    await Share.share({ message });
  },
};
