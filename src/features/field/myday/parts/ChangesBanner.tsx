/*
 * Shows at most one banner about client changes, and both kinds open the same page. Changes
 * waiting for this employee come first and hide the count of the employee's own pending ones. With
 * neither, nothing is drawn.
 */
import { useNav } from '@/core/feature/useNav';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { formatInt } from '@/ui/looks/glass/figures';

import { CLIENT_CHANGES_PATH } from '../../links';
import { useWaitingChanges } from '../data/useWaitingChanges';
import { Banner } from './Banner';

/** Changes of clients that wait for the employee; else the employee's own that wait for somebody else. */
export function ChangesBanner({ ctx }: { ctx: ViewContext }) {
  const { waiting, pending } = useWaitingChanges();
  const nav = useNav();
  const open = () => nav.open(CLIENT_CHANGES_PATH);
  if (waiting > 0)
    return (
      <Banner
        tone="red"
        icon="people"
        title={counted(ctx, 'clientChange.waiting', waiting)}
        figure={formatInt(waiting)}
        onPress={open}
      />
    );
  // The comparison yields false, not 0, when nothing is pending; React Native can't render a bare
  // number outside a `Text`.
  return (
    pending > 0 && (
      <Banner icon="create-outline" title={counted(ctx, 'clientChange.minePending', pending)} onPress={open} />
    )
  );
}
