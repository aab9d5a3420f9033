import { useState } from 'react';

import { PoShellGate } from '@/features/purchasing/PoShellGate';

import { createTodayMount, realMountPorts } from '../model/mount';
import { TodayRoute } from './TodayRoute';

/** The regular Today, or the purchase orders of those who have no other work. */
export function TodayTab() {
  const [mount] = useState(() => createTodayMount(realMountPorts));
  return (
    <PoShellGate onLayout={() => mount.onScreenLayout(false)}>
      <TodayRoute />
    </PoShellGate>
  );
}
