import type { ScreenReader } from './port';

let region: HTMLElement | null = null;

/** Out of sight, but read: an element that is hidden in any other way would not be. */
function liveRegion(): HTMLElement {
  if (region?.isConnected) return region;
  region = document.createElement('div');
  region.setAttribute('aria-live', 'polite');
  Object.assign(region.style, {
    position: 'absolute',
    width: '1px',
    height: '1px',
    overflow: 'hidden',
    clipPath: 'inset(50%)',
  });
  document.body.append(region);
  return region;
}

/** A browser does not tell whether it is being read aloud. */
export const screenReader: ScreenReader = {
  isOn: async () => false,
  subscribe: () => () => undefined,
  announce(text) {
    liveRegion().textContent = text;
  },
};
