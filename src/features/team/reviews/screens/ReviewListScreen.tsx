import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useInView } from '@/core/feature/useInView';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { StickyBar } from '@/ui/page/StickyBar';

import { QuietCard } from '../../kit/QuietCard';
import { markReviewDone } from '../../reviewDone';
import type { ReviewList } from '../data/parseReviews';
import { review360Store } from '../data/review360Store';
import { useReviewList } from '../data/reviewCalls';
import { draftStarted } from '../data/reviewDraft';
import { listVM } from '../model/listVM';
import { IntroSheet } from '../parts/IntroSheet';
import { ReviewFrame } from '../parts/ReviewFrame';
import { ReviewGroups } from '../parts/ReviewGroups';
import { Unread } from '../parts/Unread';

/** Today thanks for the last one. */
function useTellToday(list: ReviewList | null): void {
  const left = list?.items.length ? list.items.filter(({ status }) => status === 'pending').length : null;
  const before = useRef(left);
  const tell = useEffectEvent((now: number | null) => {
    if (now === 0 && before.current) markReviewDone();
    before.current = now;
  });
  useEffect(() => tell(left), [left]);
}

function Intro({ cycle }: { cycle: string }) {
  const [isSeen, setIsSeen] = useState(() => review360Store.introSeen(cycle));
  function onStart(): void {
    review360Store.markIntroSeen(cycle);
    setIsSeen(true);
  }
  return <IntroSheet visible={!isSeen} onStart={onStart} />;
}

export function ReviewListScreen() {
  const ctx = useCtx(useNow());
  const { open } = useNav();
  const read = useReviewList();
  const list = read.data;
  useTellToday(list);
  // the drafts change behind this screen, so they are read on each way back
  const isInView = useInView();
  const vm = useMemo(
    () => list && listVM(ctx, list, (id) => isInView && draftStarted(review360Store.loadDraft(id))),
    [ctx, list, isInView],
  );
  const next = vm?.next;
  const cycle = list?.cycle_id ?? '';
  return (
    <ReviewFrame
      title={ctx.t('review360.title')}
      bar={next && <StickyBar bottom={0} label={next.label} onPress={() => open(next.target)} />}
    >
      {!vm && <Unread read={read} error="review360.list_error" />}
      {vm?.total === 0 && <QuietCard text={ctx.t('review360.empty')} />}
      {vm && vm.total > 0 && (
        <>
          <ReviewGroups vm={vm} onOpen={open} />
          <Intro key={cycle} cycle={cycle} />
        </>
      )}
    </ReviewFrame>
  );
}
