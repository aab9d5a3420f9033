import { Platform } from 'react-native';

function onKeyDown(event: KeyboardEvent): void {
  if (event.key !== ' ' || event.target !== event.currentTarget) return;
  event.preventDefault();
  if (!event.repeat) (event.target as HTMLElement).click();
}

/** For a radio, switch, checkbox or tab: in the browser the toolkit lets Space press nothing but buttons. */
export const pressOnSpace: object = Platform.OS === 'web' ? { onKeyDown } : {};
