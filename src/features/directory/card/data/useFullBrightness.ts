import { useEffect } from 'react';

import { appState } from '@/platform/app-state/appState';
import { brightness } from '@/platform/brightness/brightness';

/** Lights up the screen once, until `isOn` ends or the employee leaves the app. */
export function useFullBrightness(isOn: boolean): void {
  useEffect(() => {
    if (!isOn) return undefined;
    let raised: Promise<void> | null = brightness.raise();
    function restore(): void {
      // after the raise, or a quick close could leave the screen bright
      void raised?.then(() => brightness.restore());
      raised = null;
    }
    const stop = appState.subscribe((status) => status !== 'active' && restore());
    return () => {
      stop();
      restore();
    };
  }, [isOn]);
}
