import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { run } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import { type SalesBase, useSalesBase } from '@/features/sales/useSalesBase';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { LongList } from '@/ui/list/LongList';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { StickyBar } from '@/ui/page/StickyBar';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { Loading } from '@/ui/read/Loading';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { Note } from '@/ui/status/Note';

import { useSavedExit } from '../../kit/useSavedExit';
import type { TargetsOp } from '../data/draft';
import { useTeamDraft } from '../data/draftStore';
import { useMatrix } from '../data/useMatrix';
import { type ReviewItem, reviewItems } from '../model/reviewItems';
import { isBefore, reviewVM } from '../model/reviewVM';
import { DiffLine } from '../parts/DiffLine';
import { ReviewHead } from '../parts/ReviewHead';
import { useReview } from './useReview';

interface Props {
  brandId: string;
  period: string | null;
}

/** What a change to a team's targets would do, and the button that does it. */
export function TeamReviewScreen({ brandId, ...props }: Props) {
  const base = useSalesBase();
  const { ctx, nav, current } = base;
  const period = periodParts(props.period) ? String(props.period) : current;
  const [{ pending }] = useTeamDraft(brandId, period);
  // once it is saved nothing waits any more, and the screen still shows what was
  const [op] = useState(pending);
  return (
    <Frame>
      <Header ctx={ctx} title={ctx.t('team_targets.review_title')} onBack={nav.back} />
      {op ? (
        <Review base={base} op={op} brandId={brandId} period={period} />
      ) : (
        <View style={{ padding: 16 }}>
          <Note text={ctx.t('team_targets.no_pending')} />
        </View>
      )}
    </Frame>
  );
}

interface ReviewProps {
  base: SalesBase;
  op: TargetsOp;
  brandId: string;
  period: string;
}

function Review({ base: { ctx, brands, served }, op, brandId, period }: ReviewProps) {
  const { m, read, money } = useMatrix(brandId, period);
  const { leave } = useSavedExit(ctx.t('team_targets.saved'));
  const { state, unsaved, confirm, retry } = useReview(ctx, op, brandId, period, leave);
  const brandName = run(brands.find(({ id }) => id === brandId)?.name, ctx.lang);
  const { online } = read;
  const tiers = served['org.tiers'];

  const [held, setHeld] = useState(m);
  if (m && m !== held && isBefore(m, state.preview)) setHeld(m);
  const view = useMemo(() => {
    const before = held && isBefore(held, state.preview) ? held : null;
    return reviewVM(ctx, op, state, { matrix: m ?? held, before, unsaved, brandName, period, tiers, money, online });
  }, [ctx, op, state, m, held, unsaved, brandName, period, tiers, money, online]);
  const items = useMemo(() => reviewItems(view), [view]);
  const draw = useMemo(
    () =>
      ({ item: { key, ...item } }: { item: ReviewItem }) => {
        if (item.type === 'head') return <ReviewHead view={item.view} onRetry={retry} />;
        return item.type === 'title' ? <SectionTitle title={item.text} /> : <DiffLine {...item} />;
      },
    [retry],
  );
  return (
    <>
      <StillWhileSending style={{ flex: 1 }}>
        <LongList
          data={items}
          renderItem={draw}
          ListFooterComponent={state.status === 'previewing' ? <Loading /> : null}
        />
      </StillWhileSending>
      <OnceRead of={view.cta.disabled}>
        <StickyBar bottom={0} {...view.cta} onPress={confirm} />
      </OnceRead>
    </>
  );
}
