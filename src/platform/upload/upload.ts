import { File, UploadTask } from 'expo-file-system';

import type { Upload } from './port';

/** Reads the file while it is sent, so its size does not matter to the phone's memory. */
export const upload: Upload = {
  async put(url, localUri, { headers, signal, onProgress }) {
    const task = new UploadTask(new File(localUri), url, {
      httpMethod: 'PUT',
      headers: { ...headers },
      signal,
      onProgress: onProgress && (({ bytesSent, totalBytes }) => onProgress(bytesSent, totalBytes)),
    });
    try {
      return (await task.uploadAsync()).status;
    } finally {
      task.release();
    }
  },
};
