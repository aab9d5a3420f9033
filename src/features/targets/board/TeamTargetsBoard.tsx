import { type ReactNode, useCallback, useMemo, useState } from 'react';

import { toggled } from '@/core/feature/toggled';
import { run } from '@/core/format/names';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import { Chips } from '@/ui/read/Chips';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBodyOf } from '@/ui/read/ReadBody';

import { teamReviewPath } from '../links';
import { withPending } from './data/draft';
import { useTeamDraft } from './data/draftStore';
import { useBoard } from './data/useBoard';
import { type BoardItem, boardItems } from './model/boardItems';
import { type ActionId, boardHead, boardVM, delegatedBoardVM, delegatedBrands } from './model/boardVM';
import { supervisorBoardVM } from './model/supervisorBoardVM';
import { BoardCell, type BoardHandlers } from './parts/BoardCell';
import { CopySheet } from './parts/CopySheet';
import { PlanSheet } from './parts/PlanSheet';

interface Props {
  initialBrandId: string | null;
  initialPeriod: string | null;
  readOnly?: boolean;
  delegated?: boolean;
  /** In its place, for somebody who has no board. */
  fallback?: ReactNode;
}

/** A team's targets of one brand and month. */
export function TeamTargetsBoard({
  initialBrandId,
  initialPeriod,
  readOnly = false,
  delegated = false,
  fallback,
}: Props) {
  const base = useSalesBase();
  const { ctx, nav, served } = base;
  const board = useBoard(base, { brandId: initialBrandId, period: initialPeriod, readOnly });
  const { m, body, read, brandId, period } = board;
  const [draft, changeDraft] = useTeamDraft(brandId, period);
  const pending = draft.pending !== null;
  const [sheet, setSheet] = useState<{ readonly id: ActionId; readonly isOpen: boolean } | null>(null);
  // the list forgets its rows, so what the user has opened or closed stands here
  const [turned, setTurned] = useState<readonly string[]>([]);

  const brands = delegated && body ? delegatedBrands(body, base.brands) : base.brands;
  const options = useMemo(
    () => ({ brandId, brands, pending, tiers: served['org.tiers'] }),
    [brandId, brands, pending, served],
  );
  const view = useMemo(() => {
    if (!m) return null;
    if (readOnly) return supervisorBoardVM(ctx, m, options);
    return (delegated ? delegatedBoardVM : boardVM)(ctx, m, options);
  }, [ctx, m, options, readOnly, delegated]);
  const items = useMemo(
    () => view && boardItems(view, (group) => group.open !== turned.includes(group.key)),
    [view, turned],
  );

  const review = useCallback(() => nav.open(teamReviewPath(brandId ?? '', period)), [nav, brandId, period]);
  const drawItem = useMemo(() => {
    const on: BoardHandlers = {
      open: nav.open,
      review,
      toggle: ({ key }) => setTurned((now) => toggled(now, key)),
      act: (id) => setSheet({ id, isOpen: true }),
    };
    return (item: BoardItem) => <BoardCell item={item} on={on} />;
  }, [nav, review]);

  if (fallback && (read.status === 'forbidden' || read.status === 'not_found')) return fallback;
  const head = boardHead(ctx, period, options);
  const { prev, next } = head.month;
  const brandName = run(brands.find(({ id }) => id === brandId)?.name, ctx.lang);
  const sheetProps = {
    ctx,
    brandName,
    online: read.online,
    visible: sheet?.isOpen ?? false,
    onReview: (op: Parameters<typeof withPending>[1]) => changeDraft((now) => withPending(now, op)),
    onClose: () => setSheet((now) => now && { ...now, isOpen: false }),
    onReviewed: review,
  };
  return (
    <Frame>
      <Header ctx={ctx} title={ctx.t('team_targets.title')} onBack={nav.back}>
        <Chips chips={head.brands} onSelect={board.setBrandId} />
        <MonthStepper
          {...head.month}
          onPrev={prev ? () => board.setPeriod(prev) : undefined}
          onNext={next ? () => board.setPeriod(next) : undefined}
        />
      </Header>
      <ReadBodyOf ctx={ctx} read={read} items={items} notFound="card" drawItem={drawItem} inert={nav.inert} />
      {m && brandId && sheet?.id === 'plan' && <PlanSheet key={brandId + period} m={m} {...sheetProps} />}
      {brandId && (sheet?.id === 'copy' || sheet?.id === 'raise') && (
        <CopySheet
          key={sheet.id + brandId + period}
          kind={sheet.id}
          brandId={brandId}
          period={period}
          {...sheetProps}
        />
      )}
    </Frame>
  );
}
