import { useCallback, useMemo, useReducer, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PressRow } from '@/ui/list/PressRow';
import { pdfFonts } from '@/ui/paper/pdfFonts';
import { shareExcel } from '@/ui/paper/shareExcel';
import { tokens } from '@/ui/theme/tokens';

import { REVIEWERS_PATH } from '../../links';
import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { type ExportSource, useExportButton } from '../../reading/useExportButton';
import { teamExportPath, teamPath } from '../data/dayPaths';
import { parseTeam, type TeamDayBody } from '../data/dayRecords';
import { useResolve } from '../data/useResolve';
import { type DayReportItem, myTeamItems } from '../model/dayItems';
import { dailyPdfHtml, dailyPdfName } from '../model/dayPapers';
import { brandChipsVM } from '../model/dayRows';
import type { TeamTab } from '../model/teamTabs';
import { Caption } from '../parts/Caption';
import { ChipRow } from '../parts/ChipRow';
import { DayCell } from '../parts/DayCell';
import { PeriodBar } from '../parts/PeriodBar';
import { type LinkedDays, usePeriod } from './usePeriod';

/** Days and brand are the answer's own, so a file is named after what is in it. */
function exportOf(ctx: ViewContext, body: TeamDayBody): ExportSource {
  const title = ctx.t('field.mt_title');
  return {
    pdf: async () => ({
      html: dailyPdfHtml({ ctx, body, fonts: await pdfFonts(ctx.lang) }),
      name: dailyPdfName(body),
      title,
    }),
    excel: () =>
      shareExcel(teamExportPath(body, body.brand_id), {
        fallbackName: `Tarvo-team-${body.from}_${body.to}.xlsx`,
        dialogTitle: title,
      }),
  };
}

/** What a team did in a day or over several. */
export function DailyScreen(days: LinkedDays) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const { period, bar } = usePeriod(ctx, days);
  const [brand, setBrand] = useState<string | null>(null);
  const [tab, onTab] = useState<TeamTab>('people');
  const [query, onQuery] = useState('');
  const [showAll, onMore] = useReducer((all: boolean) => !all, false);
  const { states, resolved, resolve } = useResolve();
  const read = useDailyRead(served.daily ? teamPath(period, brand) : null, parseTeam);
  const { section, data, refresh } = read;

  const items = useMemo(
    () => myTeamItems(ctx, { read: section, tab, query, served, showAll, resolved }),
    [ctx, section, tab, query, served, showAll, resolved],
  );
  const handlers = useMemo(
    () => ({ onOpen: nav.open, onRetry: refresh, onResolve: resolve, states, onMore, onTab, query, onQuery }),
    [nav, refresh, resolve, states, query],
  );
  const draw = useCallback(({ item }: { item: DayReportItem }) => <DayCell item={item} h={handlers} />, [handlers]);
  const button = useExportButton(
    ctx,
    useMemo(() => data && exportOf(ctx, data), [ctx, data]),
    read.online,
  );

  const reviewers = ctx.t('callReviewers.open');
  const filters = (
    <>
      <PeriodBar {...bar} />
      <ChipRow chips={brandChipsVM(ctx, read.last, brand)} onPick={(id) => setBrand(id || null)} />
      {viewer.scope === 'cm' && (
        <PressRow
          accessibilityLabel={reviewers}
          hitSlop={6}
          onPress={() => nav.open(REVIEWERS_PATH)}
          style={{ gap: 6, minHeight: 28 }}
        >
          <PulseIcon name="users" size={16} color={tokens.textColors.blueInk} />
          <Caption weight="semibold" style={{ color: tokens.textColors.blueInk }}>
            {reviewers}
          </Caption>
        </PressRow>
      )}
    </>
  );
  return (
    <FieldPage
      base={base}
      needs="daily"
      reads={[read]}
      title={ctx.t('field.mt_title')}
      trailing={button}
      filters={filters}
    >
      <FieldList ctx={ctx} reads={[read]} data={items} renderItem={draw} />
    </FieldPage>
  );
}
