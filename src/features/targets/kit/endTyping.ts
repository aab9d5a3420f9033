import { Keyboard } from 'react-native';

import { clock } from '@/platform/clock/clock';

/** In a browser the tap on a button takes the focus away first, and is a press a moment later. */
const TAP_MS = 500;

/** Until then the figure that counts in place of an unreadable text has not been seen. One field at a time is typed into. */
let unseenUntil = 0;

export const noteTyped = (isReadable: boolean): void => void (unseenUntil = isReadable ? 0 : Infinity);
export function noteTypingEnded(): void {
  if (unseenUntil === Infinity) unseenUntil = clock.now() + TAP_MS;
}

/**
 * For a button that sends what was typed into a `Stepper`: on a phone the tap does not end the typing. True when that puts
 * back the figure from before, and nothing may go out until it was seen.
 */
export function endTyping(): boolean {
  const isUnseen = clock.now() < unseenUntil;
  unseenUntil = 0;
  if (isUnseen) Keyboard.dismiss();
  return isUnseen;
}
