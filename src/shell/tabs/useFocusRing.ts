import { useState } from 'react';
import type { PressableProps, ViewStyle } from 'react-native';

import { DOCK } from '@/ui/dock/dockGeometry';
import { tokens } from '@/ui/theme/tokens';

const { width, offset } = DOCK.focusRing;
const RING: ViewStyle = {
  outlineColor: tokens.surfaces.trust,
  outlineStyle: 'solid',
  outlineWidth: width,
  outlineOffset: offset,
};

/** Marks what a keyboard or a directional pad has reached. */
export function useFocusRing(): { ring: ViewStyle | undefined } & Pick<PressableProps, 'onFocus' | 'onBlur'> {
  const [hasFocus, setHasFocus] = useState(false);
  return {
    ring: hasFocus ? RING : undefined,
    // a browser also gives the focus to what was tapped
    onFocus: ({ target }) => setHasFocus((target as unknown as Partial<Element>).matches?.(':focus-visible') ?? true),
    onBlur: () => setHasFocus(false),
  };
}
