import type { ReactNode } from 'react';

export interface OverlayProps {
  /** For screen readers. */
  label: string | undefined;
  /**
   * The screens under the window are locked away. What is in it stays as it is: half a sentence, a place in a list.
   * The owner draws nothing meanwhile.
   */
  covered: boolean;
  /** The back button, or Escape. */
  onRequestClose: () => void;
  children: ReactNode;
}
