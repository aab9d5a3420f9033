import { File, UploadTask } from 'expo-file-system';

import { keepLit } from '../awake/keepLit';
import type { Upload } from './port';

let count = 0;

/** Reads the file while it is sent, so its size does not matter to the phone's memory. */
export const upload: Upload = {
  async put(url, localUri, { headers, signal, isAwaited, onProgress }) {
    const task = new UploadTask(new File(localUri), url, {
      httpMethod: 'PUT',
      headers: { ...headers },
      signal,
      onProgress: onProgress && (({ bytesSent, totalBytes }) => onProgress(bytesSent, totalBytes)),
    });
    const name = `upload ${++count}`;
    if (isAwaited) keepLit(name, true); // behind a dark screen Android soon cuts the line
    try {
      return (await task.uploadAsync()).status;
    } finally {
      if (isAwaited) keepLit(name, false);
      task.release();
    }
  },
};
