import type { PropsWithChildren } from 'react';

import { useEntitlement } from '@/core/session/entitlements';

import { usePoHomeSync } from './data/homeSync';
import { WorkOnlyToday } from './today/WorkOnlyToday';

interface Props {
  /** The work-only Today is laid out: the launch and the first sync wait for that. */
  onLayout: () => void;
}

/** Those who have no other work get the purchase orders as their Today, and the regular one is never mounted. */
export function PoShellGate({ onLayout, children }: PropsWithChildren<Props>) {
  const isAsked = usePoHomeSync();
  return useEntitlement('work_only') ? <WorkOnlyToday isAsked={isAsked} onLayout={onLayout} /> : children;
}
