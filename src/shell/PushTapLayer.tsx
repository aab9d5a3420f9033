import { useSegments } from 'expo-router';
import { useEffect } from 'react';

import { notifications } from '@/platform/notifications/notifications';

import { useRequiredGate } from './boot/gateInputs';
import { pushTaps, setAppInFront } from './pushTaps';

const GATES: ReadonlySet<string | undefined> = new Set([undefined, '(auth)', 'lock', 'setup']);

/** Opens the screen behind every notification that is tapped. Draws nothing. */
export function PushTapLayer(): null {
  const [group]: readonly (string | undefined)[] = useSegments();
  const isInFront = useRequiredGate() === null && !GATES.has(group);
  useEffect(() => notifications.onTapped(pushTaps.tap), []);
  useEffect(() => {
    setAppInFront(isInFront);
    return () => setAppInFront(false); // the phone may take the screen away, and lock the one that a tap brings
  }, [isInFront]);
  return null;
}
