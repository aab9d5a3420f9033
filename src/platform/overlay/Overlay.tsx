import { Modal } from 'react-native';

import type { OverlayProps } from './port';

/**
 * A transparent window over everything. Android takes it off the screen together with the screen that opened it, so
 * one that is covered gives way to the screen above.
 */
export function Overlay({ label, covered, onRequestClose, children }: OverlayProps) {
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={label}
      onRequestClose={covered ? undefined : onRequestClose}
    >
      {children}
    </Modal>
  );
}
