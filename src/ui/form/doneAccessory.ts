import type { KeyboardTypeOptions, TextInputProps } from 'react-native';

const NONE: TextInputProps = {};

/**
 * Every input spreads this before its own props. Android closes its keyboard with the back button, so there is no
 * "Done" bar and nothing to add; a platform that needs one changes this file only.
 */
export function useDoneAccessory(_multiline?: boolean, _keyboardType?: KeyboardTypeOptions): TextInputProps {
  return NONE;
}
