import type { PropsWithChildren } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { type ReadState, usePathContext } from '@/core/feature/usePathRead';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';

import { useSocialSource } from '../data/socialEnv';

/** Sends away whoever is not served. Behind the lock its screen stays mounted, with draft and uploads. */
export function SocialGate({ read, children }: PropsWithChildren<{ read: Pick<ReadState, 'status'> }>) {
  const context = useHeld(usePathContext(useSocialSource()));
  if (context.gated) return null;
  return context.served && read.status !== 'hidden' && read.status !== 'forbidden' ? children : <LeaveHome />;
}
