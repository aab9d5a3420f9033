import { Directory, File, Paths } from 'expo-file-system';

import type { FilePath, Files } from './port';

function parts(path: FilePath): [Directory, ...string[]] {
  const [root, ...names] = path.split('/');
  return [root === 'cache' ? Paths.cache : Paths.document, ...names];
}
const fileAt = (path: FilePath) => new File(...parts(path));
const folderAt = (path: FilePath) => new Directory(...parts(path));

export const files: Files = {
  exists: (path) => Paths.info(fileAt(path).uri).exists,
  size: (path) => fileAt(path).size ?? 0,
  list: (folder) =>
    folderAt(folder).exists
      ? folderAt(folder)
          .list()
          .map((entry) => entry.name)
      : [],
  read: (path) => fileAt(path).bytesSync(),
  write(path, bytes) {
    const file = fileAt(path);
    file.parentDirectory.create({ intermediates: true, idempotent: true });
    file.write(bytes);
    // on a full phone it writes what has room, and says nothing
    if (file.size === bytes.length) return;
    file.delete();
    throw new Error('The phone has no room for the file');
  },
  async download(url, path) {
    const file = fileAt(path);
    file.parentDirectory.create({ intermediates: true, idempotent: true });
    try {
      // without `onProgress` it copies on the one thread of all Expo calls, and every request of the app waits for that
      await File.downloadFileAsync(url, file, { idempotent: true, onProgress: () => undefined });
    } catch (error) {
      // Android leaves what had arrived
      files.remove(path);
      throw error;
    }
  },
  remove(path) {
    const { exists, isDirectory } = Paths.info(fileAt(path).uri);
    if (exists) (isDirectory ? folderAt(path) : fileAt(path)).delete();
  },
  uri: (path) => fileAt(path).uri,
  readUri: (uri) => new File(uri).bytes(),
  readUriNow: (uri) => new File(uri).bytesSync(),
  sizeOfUri(uri) {
    const { exists, isDirectory } = Paths.info(uri);
    return exists && !isDirectory ? new File(uri).size : null;
  },
  removeUri(uri) {
    const file = new File(uri);
    if (file.exists) file.delete();
  },
  cacheUri: () => Paths.cache.uri,
  freeBytes: () => Paths.availableDiskSpace,
};
