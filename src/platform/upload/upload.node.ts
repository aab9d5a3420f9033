import type { Upload } from './port';

/** Tests: the bytes really go out, in one piece. */
export const upload: Upload = {
  async put(url, localUri, { headers, signal, onProgress }) {
    const body = await (await fetch(localUri)).blob();
    const { status } = await fetch(url, { method: 'PUT', headers, body, signal });
    onProgress?.(body.size, body.size);
    return status;
  },
};
