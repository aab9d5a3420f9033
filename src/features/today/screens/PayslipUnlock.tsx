import { useEffect, useEffectEvent } from 'react';

import { useSensitiveUnlocked } from '@/core/lock/lockStore';
import { UnlockSheet } from '@/features/access/UnlockSheet';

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
  return <UnlockSheet visible onClose={onClose} />;
}
