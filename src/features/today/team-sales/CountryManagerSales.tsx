import { useMemo, useState } from 'react';
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { entryVM } from '@/features/reports/insightsEntry';
import { homeInsightsSource } from '@/features/sales/biScreens';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { Card } from '@/ui/list/Card';
import { Tile } from '@/ui/list/Tile';

import { salesUnavailable } from '../model/sections';
import type { TodayData } from '../model/todayData';
import type { TodayLinks } from '../model/todayLinks';
import { RowShell, RowWords } from '../parts/RowShell';
import { type Span, useSalesPreview } from './data/useSalesPreview';
import { salesPreviewVM, type Side } from './model/salesPreview';
import { SalesPreviewCard } from './parts/SalesPreviewCard';
import { TeamAchievement } from './parts/TeamAchievement';

interface Props {
  readonly ctx: ViewContext;
  readonly data: TodayData;
  readonly links: TodayLinks;
  readonly onOpen: (target: string) => void;
  /** Reads all of Today again, these figures too. */
  readonly onRefresh: () => void;
}

/** How the teams sell: the month's stories, the figures of both sources, and who is behind. */
export const CountryManagerSales = (props: Props) => (
  <View style={{ gap: 12 }}>
    <InsightsEntryRow {...props} />
    <PreviewSlot {...props} />
    <TeamAchievement {...props} />
  </View>
);

function InsightsEntryRow({ ctx, onOpen }: Props) {
  const vm = entryVM(ctx, homeInsightsSource(useSalesContext().served), ctx.now);
  return (
    vm && (
      <Card>
        <RowShell target={vm.href} onOpen={onOpen} label={vm.a11y}>
          {(trailing) => (
            <>
              <Tile tone="blue" icon="spark" />
              <RowWords title={vm.title} meta={vm.meta} />
              {trailing}
            </>
          )}
        </RowShell>
      </Card>
    )
  );
}

function PreviewSlot({ ctx, data, links, onOpen, onRefresh: onRetry }: Props) {
  const [side, onSide] = useState<Side | null>(null);
  const [span, onSpan] = useState<Span>('quarter');
  const reads = useSalesPreview(ctx.now, span);
  const { performance } = data;
  const boot = performance.kind === 'team_status' ? performance.data : null;
  const vm = salesPreviewVM(ctx, { ...reads, boot, bootFailed: salesUnavailable(data), side, span, links });
  const h = useMemo(() => ({ onSide, onSpan, onOpen, onRetry }), [onOpen, onRetry]);
  return vm && <SalesPreviewCard vm={vm} h={h} />;
}
