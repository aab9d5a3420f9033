import { useRef } from 'react';

interface AfterSheet {
  /** Waits for the sheet to be gone: a page, a second sheet or a dialog would open below it. */
  wait(action: () => void): void;
  onClosed(): void;
}

export function useAfterSheet(): AfterSheet {
  const next = useRef<(() => void) | null>(null);
  return {
    wait: (action) => void (next.current = action),
    onClosed() {
      const action = next.current;
      next.current = null;
      action?.();
    },
  };
}
