import { useCallback, useEffect, useState } from 'react';

import { clock } from '@/platform/clock/clock';

/** A camera says that it is ready before it has found its light and focus. */
const CAMERA_SETTLE_MS = 1200;

export function useCameraWarmup(active: boolean): { ready: boolean; onCameraReady: () => void } {
  const [reports, setReports] = useState(0);
  const [ready, setReady] = useState(false);
  if (!active && reports > 0) {
    setReports(0);
    setReady(false);
  }
  useEffect(() => (reports > 0 ? clock.after(CAMERA_SETTLE_MS, () => setReady(true)) : undefined), [reports]);
  return { ready, onCameraReady: useCallback(() => setReports((count) => count + 1), []) };
}
