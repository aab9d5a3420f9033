import { File, UploadTask } from 'expo-file-system';
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

import type { Upload } from './port';

let count = 0;

/** Nobody touches the phone while a large file goes up, and behind a dark screen Android soon cuts the line. */
function keepLit(): () => void {
  const tag = `upload ${++count}`;
  void activateKeepAwakeAsync(tag).catch(() => undefined);
  return () => void deactivateKeepAwake(tag).catch(() => undefined);
}

/** Reads the file while it is sent, so its size does not matter to the phone's memory. */
export const upload: Upload = {
  async put(url, localUri, { headers, signal, isAwaited, onProgress }) {
    const task = new UploadTask(new File(localUri), url, {
      httpMethod: 'PUT',
      headers: { ...headers },
      signal,
      onProgress: onProgress && (({ bytesSent, totalBytes }) => onProgress(bytesSent, totalBytes)),
    });
    const darken = isAwaited ? keepLit() : null;
    try {
      return (await task.uploadAsync()).status;
    } finally {
      darken?.();
      task.release();
    }
  },
};
