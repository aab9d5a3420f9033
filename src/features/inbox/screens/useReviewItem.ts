import { useCallback, useEffect, useState } from 'react';

import type { TodayVariant } from '@/core/feature/todayVariant';
import { type ApprovalRow, applyApprovalPolicy } from '@/features/requests/approvalRows';

import { type FetchedApproval, fetchApprovalItem } from '../data/fetchApprovalItem';

interface Wanted {
  readonly type: string;
  readonly id: string;
  /** As the phone has it. */
  readonly stored: ApprovalRow | undefined;
  readonly variant: TodayVariant;
  readonly inert: boolean;
}

const newest = (a: ApprovalRow | null, b: ApprovalRow | null) => (a && b && b.version > a.version ? b : (a ?? b));

/** The request that is under review, from the phone or else from the server. */
export function useReviewItem({ type, id, stored, variant, inert }: Wanted) {
  const [answer, setAnswer] = useState<FetchedApproval | 'none_yet'>('none_yet');

  const find = useCallback(async (): Promise<FetchedApproval> => {
    const found = inert ? 'unreachable' : await fetchApprovalItem(type, id);
    return typeof found === 'string' ? found : (applyApprovalPolicy([found], variant)[0] ?? 'gone');
  }, [inert, type, id, variant]);

  const isStored = stored !== undefined;
  useEffect(() => {
    let isWanted = !isStored;
    async function look(): Promise<void> {
      const found = await find();
      if (isWanted) setAnswer(found);
    }
    if (isWanted) void look();
    return () => {
      isWanted = false;
    };
  }, [isStored, find]);

  const live = newest(stored ?? null, typeof answer === 'string' ? null : answer);
  // a decided request may leave the phone while its review is still read
  const [last, keep] = useState(live);
  if (live && live !== last) keep(live);
  const isGone = !live && answer === 'gone';
  return {
    /** What is shown. */
    item: live ?? last,
    /** What can be decided on; null once it is certain that there is nothing. */
    current: isGone ? null : (live ?? last),
    /** Why there is nothing to show. */
    missing: live || last || isGone ? null : answer === 'unreachable' ? 'unreachable' : 'loading',
    /** Asks the server now. */
    async load(): Promise<FetchedApproval> {
      const found = await find();
      setAnswer(found);
      return found;
    },
  } as const;
}
