import { Redirect } from 'expo-router';
import type { PropsWithChildren } from 'react';

import { useGate } from '@/core/feature/useGate';
import { useSensitiveUnlocked } from '@/core/lock/lockStore';
import { useSensitiveScreen } from '@/core/lock/useSensitiveScreen';

import { usePayrollLinks } from '../usePayrollLinks';
import { UnlockPanel } from './parts/UnlockPanel';

interface Props {
  /** The link that the employee must have. */
  entry: 'payslips' | 'documents' | 'upload';
  name: 'payroll' | 'payslip' | 'documents' | 'document' | 'upload';
}

/**
 * Stands around every screen of pay and papers. A relock unmounts the screen with all that it holds, so no hook that
 * reads pay may stand above this.
 */
export function Enclave({ entry, name, children }: PropsWithChildren<Props>) {
  useSensitiveScreen(name);
  const gate = useGate();
  const links = usePayrollLinks();
  const isUnlocked = useSensitiveUnlocked();
  // no link is known behind the app's own locks: a redirect would throw the employee home at each of them
  if (gate !== 'open') return null;
  if (!links[entry]) return <Redirect href="/" />;
  return isUnlocked ? children : <UnlockPanel />;
}
