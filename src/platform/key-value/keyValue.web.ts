import { createKeyValue } from './store';

/** Development and demonstrations: plain text. */
export const keyValue = createKeyValue({
  get: (key) => localStorage.getItem(key),
  set: (key, text) => localStorage.setItem(key, text),
  delete: (key) => localStorage.removeItem(key),
  keys: () => Object.keys(localStorage),
});
