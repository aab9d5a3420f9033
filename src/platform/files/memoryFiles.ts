import { createFile, type MemoryFiles } from '../db/wasm/memory-files';
import type { FilePath, Files } from './port';

/** Beside the databases, which use the same map. */
const name = (path: string) => `files/${path}`;

/** Files in memory. `save` runs after every change. */
export function createFiles(entries: MemoryFiles, save: () => void): Files {
  const below = (folder: string) => [...entries.keys()].filter((key) => key.startsWith(`${name(folder)}/`));
  const read = (path: FilePath): Uint8Array => {
    const file = entries.get(name(path));
    if (!file) throw new Error('There is no such file');
    return file.bytes.slice(0, file.size);
  };
  const given = new Map<string, FilePath>();
  const remove = (path: FilePath) => {
    for (const key of [name(path), ...below(path)]) entries.delete(key);
    save();
  };
  return {
    exists: (path) => entries.has(name(path)) || below(path).length > 0,
    size: (path) => entries.get(name(path))?.size ?? 0,
    list: (folder) => [
      ...new Set(below(folder).map((key) => key.slice(name(folder).length + 1).split('/')[0] as string)),
    ],
    read,
    write(path, bytes) {
      entries.set(name(path), createFile(bytes.slice()));
      save();
    },
    async download(url, path) {
      remove(path);
      const answer = await fetch(url);
      if (!answer.ok) throw new Error(`The download failed: ${answer.status}`);
      entries.set(name(path), createFile(new Uint8Array(await answer.arrayBuffer())));
      save();
    },
    remove,
    uri(path) {
      const uri = URL.createObjectURL(new Blob([read(path) as Uint8Array<ArrayBuffer>]));
      given.set(uri, path);
      return uri;
    },
    readUri: async (uri) => new Uint8Array(await (await fetch(uri)).arrayBuffer()),
    readUriNow(uri) {
      const path = given.get(uri);
      if (!path) throw new Error('Only a file of the app can be read without waiting');
      return read(path);
    },
    sizeOfUri: (uri) => entries.get(name(given.get(uri) ?? ''))?.size ?? null,
    removeUri(uri) {
      const path = given.get(uri);
      if (path) remove(path);
    },
    cacheUri: () => 'blob:',
    freeBytes: () => 2 ** 33,
  };
}
