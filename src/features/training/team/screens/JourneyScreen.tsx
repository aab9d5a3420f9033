/*
 * Shows one person's learning and lets the manager send a reminder. The read page and the state of
 * the reminder are turned into list items, and each item is drawn by a cell whose handlers lead
 * back to navigation or to the send.
 */
import { useCallback, useMemo, useState } from 'react';

import { LeaveHome } from '@/ui/page/guard/LeaveHome';

import { nudge } from '../../data/actions';
import { journeyRead, parseJourney } from '../../data/team';
import { TrainingListPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { TEAM_PATH } from '../../links';
import { journeyItems, nudgeLocalOf, type NudgeState } from '../model/journeyVM';
import type { TeamItem } from '../model/teamItem';
import { TeamCell } from '../parts/TeamCell';
import { useManagerChange } from './useManagerChange';

/** How one person is learning. */
export function JourneyScreen({ id }: { id: string }) {
  // Without an id the path is null rather than an early return, because the hooks below must run
  // in the same order on every render.
  const path = id ? journeyRead(id) : null;
  const page = useTrainingPage({ path, parse: parseJourney, needs: 'team', home: TEAM_PATH });
  const { ctx, nav, served, section: journey } = page;
  const { busy, change } = useManagerChange();
  const [ended, setEnded] = useState<NudgeState>('idle');
  // A running send outranks the last result, so a retry after a failure shows as sending.
  const state = busy ? 'sending' : ended;
  const mayNudge = served.nudge;
  const items = useMemo(() => journeyItems(ctx, { journey, mayNudge, nudge: state }), [ctx, journey, mayNudge, state]);

  const draw = useCallback(
    (item: TeamItem) => {
      async function onNudge(): Promise<void> {
        // A null outcome changes nothing: the earlier state of the reminder stays.
        const outcome = await change((outbox) => nudge(outbox, id));
        if (outcome) setEnded(nudgeLocalOf(outcome));
      }
      return <TeamCell item={item} h={{ onOpen: nav.open, onNudge: () => void onNudge() }} />;
    },
    [nav, change, id],
  );
  // Comes after the hooks for the same reason.
  if (!id) return <LeaveHome />;
  return (
    <TrainingListPage page={page} title={ctx.t('training.journey')} missing={TEAM_PATH} items={items} draw={draw} />
  );
}
