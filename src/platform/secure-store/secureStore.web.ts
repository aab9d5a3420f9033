import { createSecureStore } from './memorySecureStore';

const name = (key: string) => `secure/${key}`;

/** Development and demonstrations: plain text, in a corner of its own. */
export const secureStore = createSecureStore({
  get: (key) => localStorage.getItem(name(key)),
  set: (key, text) => localStorage.setItem(name(key), text),
  delete: (key) => localStorage.removeItem(name(key)),
});
