import type { Upload } from './port';

/** By the older request: fetch tells nothing of what was sent. */
export const upload: Upload = {
  async put(url, localUri, { headers, signal, onProgress }) {
    const body = await (await fetch(localUri, { signal })).blob();
    signal?.throwIfAborted();
    return new Promise((resolve, reject) => {
      const request = new XMLHttpRequest();
      request.open('PUT', url);
      for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
      if (onProgress) request.upload.onprogress = ({ loaded, total }) => onProgress(loaded, total);
      request.onload = () => resolve(request.status);
      request.onerror = request.onabort = () => reject(new TypeError('network request failed'));
      signal?.addEventListener('abort', () => request.abort(), { once: true });
      request.send(body);
    });
  },
};
