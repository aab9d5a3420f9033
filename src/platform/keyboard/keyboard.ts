import { Keyboard, TextInput } from 'react-native';

import type { KeyboardPort } from './port';

export const keyboard: KeyboardPort = {
  subscribe(listener) {
    const shown = Keyboard.addListener('keyboardDidShow', () => listener(true));
    const gone = Keyboard.addListener('keyboardDidHide', () => listener(false));
    return () => {
      shown.remove();
      gone.remove();
    };
  },
  focusedInput: () => TextInput.State.currentlyFocusedInput(),
};
