import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import type { PropsWithChildren } from 'react';

/** Tests: a page of a navigator, from which the employee can turn to another. */
export function fakeScreen() {
  const listeners = new Map<string, Set<(event: object) => void>>();
  const tell = (name: string, event: object = {}) => listeners.get(name)?.forEach((listener) => listener(event));
  let isFocused = true;
  const screen = {
    isFocused: () => isFocused,
    addListener(name: string, listener: (event: object) => void) {
      const all = listeners.get(name) ?? new Set();
      listeners.set(name, all.add(listener));
      return () => void all.delete(listener);
    },
  };
  return {
    Screen: ({ children }: PropsWithChildren) => (
      <NavigationContext value={screen as never}>{children}</NavigationContext>
    ),
    turnAway(): void {
      isFocused = false;
      tell('blur');
    },
    comeBack(): void {
      isFocused = true;
      tell('focus');
    },
    /** Whether the page may be taken away. */
    mayGo(type = 'GO_BACK'): boolean {
      let mayGo = true;
      tell('beforeRemove', { data: { action: { type } }, preventDefault: () => void (mayGo = false) });
      return mayGo;
    },
  };
}
