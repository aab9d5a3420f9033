import { lazy, Suspense, useEffect, useEffectEvent } from 'react';

import { useSensitiveUnlocked } from '@/core/lock/lockStore';

// most days nobody opens a payslip, and the first frame should not pay for it
const UnlockSheet = lazy(async () => ({ default: (await import('@/features/access/UnlockSheet')).UnlockSheet }));

interface Props {
  /** The payslip that somebody wants to see; null for none. */
  path: string | null;
  onOpen: (path: string) => void;
  /** Forgets it: the next unlock may be for something else. */
  onClose: () => void;
}

/** Asks who it is before a payslip opens. */
export function PayslipUnlock({ path, onOpen, onClose }: Props) {
  const isUnlocked = useSensitiveUnlocked();
  const open = useEffectEvent((payslip: string) => {
    onClose();
    onOpen(payslip);
  });
  useEffect(() => {
    if (path && isUnlocked) open(path);
  }, [path, isUnlocked]);
  if (path === null || isUnlocked) return null;
  return (
    <Suspense>
      <UnlockSheet visible onClose={onClose} />
    </Suspense>
  );
}
