import { createContext, use } from 'react';
import type { KeyboardTypeOptions, TextInputProps } from 'react-native';

export const ROOT_ACCESSORY_ID = 'tarvo-keyboard-done';
export const SHEET_ACCESSORY_ID = 'tarvo-keyboard-done-sheet';

/** Which "Done" bar the inputs of a subtree belong to. */
export const AccessoryIdContext = createContext(ROOT_ACCESSORY_ID);

const WITHOUT_DONE_KEY: ReadonlySet<string> = new Set(['number-pad', 'decimal-pad', 'phone-pad', 'numeric']);

/** Whether the keyboard for such an input has no key that closes it. */
export const needsDoneBar = (multiline?: boolean, keyboardType?: KeyboardTypeOptions): boolean =>
  Boolean(multiline) || WITHOUT_DONE_KEY.has(keyboardType ?? '');

const NONE: TextInputProps = {};

/**
 * Every input spreads this before its own props. Android closes its keyboard with the back button, so there is no
 * "Done" bar and nothing to add; a platform that needs one changes this file only.
 */
export function useDoneAccessory(_multiline?: boolean, _keyboardType?: KeyboardTypeOptions): TextInputProps {
  use(AccessoryIdContext);
  return NONE;
}

/** The bar itself, once for the screens and once for each sheet. */
export function KeyboardDoneBar(_props: { id: string }) {
  return null;
}
