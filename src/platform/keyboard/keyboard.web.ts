import type { KeyboardPort } from './port';

/** A browser brings the focused input into view by itself, and tells nothing of its keyboard. */
export const keyboard: KeyboardPort = {
  subscribe: () => () => {},
  focusedInput: () => null,
};
