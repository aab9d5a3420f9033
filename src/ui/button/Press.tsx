import type { Ref } from 'react';
import { Platform, Pressable, type AccessibilityRole, type PressableProps, type View } from 'react-native';

import { pressOnSpace } from './pressOnSpace';

export interface PressProps extends PressableProps {
  ref?: Ref<View>;
  /** On, or chosen. A screen reader gets it in the word that the role has for it. */
  selected?: boolean;
  /** The opacity while a finger is down. */
  dim?: number;
}

const CHECKED = new Set<AccessibilityRole>(['radio', 'switch', 'checkbox']);

function stateOf(role: AccessibilityRole, selected: boolean | undefined): object | undefined {
  if (selected === undefined) return undefined;
  if (CHECKED.has(role)) return { 'aria-checked': selected };
  // the phone knows no pressed button, the browser no selected one
  return role === 'button' && Platform.OS === 'web' ? { 'aria-pressed': selected } : { 'aria-selected': selected };
}

/** What lies under every row, chip and toggle: a button, unless it is given another role. */
export function Press({ accessibilityRole: role = 'button', selected, dim, style, ...rest }: PressProps) {
  return (
    <Pressable
      accessibilityRole={role}
      {...stateOf(role, selected)}
      {...(role === 'tab' || CHECKED.has(role) ? pressOnSpace : undefined)}
      {...rest}
      style={(state) => [
        typeof style === 'function' ? style(state) : style,
        state.pressed && dim !== undefined && { opacity: dim },
      ]}
    />
  );
}
