import { importScreenCapture } from '@/platform/screen-capture/importScreenCapture';
import type { ScreenCapture } from '@/platform/screen-capture/port';

export function createScreenCaptureLoader(load: () => Promise<ScreenCapture | null>) {
  let loaded: Promise<ScreenCapture | null> | null = null;
  return {
    /** Null where the phone has nothing of the kind. */
    loadScreenCapture: () => (loaded ??= load().catch(() => null)),
    resetScreenCaptureLoader(): void {
      loaded = null;
    },
  };
}

export const { loadScreenCapture } = createScreenCaptureLoader(importScreenCapture);
