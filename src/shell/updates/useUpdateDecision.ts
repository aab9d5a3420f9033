import { useEffect, useState } from 'react';

import { check } from '@/core/updates/check';
import { NOT_BLOCKED, type UpdateDecision } from '@/core/updates/updateRules';
import { appState } from '@/platform/app-state/appState';
import type { AppStatePort } from '@/platform/app-state/port';

interface Ports {
  check(): Promise<UpdateDecision>;
  appState: AppStatePort;
}
const realPorts: Ports = { check, appState };

/** Whether the installed build may be used, asked at the start and at every return to the app. */
export function useUpdateDecision(ports = realPorts): UpdateDecision {
  const [decision, setDecision] = useState(NOT_BLOCKED);
  useEffect(() => {
    let isWanted = true;
    const look = () => void ports.check().then((verdict) => isWanted && setDecision(verdict));
    look();
    const stop = ports.appState.subscribe((status) => status === 'active' && look());
    return () => {
      isWanted = false;
      stop();
    };
  }, [ports]);
  return decision;
}
