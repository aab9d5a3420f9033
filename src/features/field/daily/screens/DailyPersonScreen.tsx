import { useCallback, useMemo, useReducer, useState } from 'react';

import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { SegmentTrack } from '@/ui/form/Segmented';
import { pdfFonts } from '@/ui/paper/pdfFonts';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { type ExportSource, useExportButton } from '../../reading/useExportButton';
import { personPath } from '../data/dayPaths';
import { parsePersonDay, type PersonDayBody } from '../data/dayRecords';
import { useResolve } from '../data/useResolve';
import { type DayReportItem, myPersonItems } from '../model/dayItems';
import { dailyPersonPdfHtml, dailyPersonPdfName } from '../model/dayPapers';
import { DayCell } from '../parts/DayCell';
import { PeriodBar } from '../parts/PeriodBar';
import { DayRouteView } from './DayRouteView';
import { type LinkedDays, usePeriod } from './usePeriod';

const VIEWS = ['visits', 'map'] as const;

const exportOf = (ctx: ViewContext, body: PersonDayBody): ExportSource => ({
  pdf: async () => ({
    html: dailyPersonPdfHtml({ ctx, body, fonts: await pdfFonts(ctx.lang) }),
    name: dailyPersonPdfName(body.person.employee_id, body),
    title: ctx.t('field.daily_report_title'),
  }),
});

/** One representative's days: the visits in their order, and of a single day also the route. "me" is oneself. */
export function DailyPersonScreen({ employeeId, ...days }: LinkedDays & { employeeId: string }) {
  const base = useBase();
  const { ctx, nav, served } = base;
  const { period, bar } = usePeriod(ctx, days);
  const [view, setView] = useState<(typeof VIEWS)[number]>('visits');
  const [showAll, onMore] = useReducer((all: boolean) => !all, false);
  const { states, resolved, resolve } = useResolve();
  const needs = employeeId === 'me' ? 'visits' : 'daily';
  const read = useDailyRead(served[needs] ? personPath(employeeId, period) : null, parsePersonDay);
  const { section, data, refresh } = read;

  const items = useMemo(
    () => myPersonItems(ctx, { read: section, served, showAll, resolved }),
    [ctx, section, served, showAll, resolved],
  );
  const handlers = useMemo(
    () => ({ onOpen: nav.open, onRetry: refresh, onResolve: served.daily ? resolve : undefined, states, onMore }),
    [nav, refresh, served, resolve, states],
  );
  const draw = useCallback(({ item }: { item: DayReportItem }) => <DayCell item={item} h={handlers} />, [handlers]);
  const button = useExportButton(
    ctx,
    useMemo(() => data && exportOf(ctx, data), [ctx, data]),
    read.online,
  );

  const hasMap = period.from === period.to && section.state !== 'gone';
  const segments = VIEWS.map((value) => ({ value, label: ctx.t(`field.rt_view_${value}`), selected: value === view }));
  return (
    <FieldPage
      base={base}
      needs={needs}
      reads={[read]}
      title={pick(read.last?.person.name, ctx.lang) || ctx.t('field.daily_report_title')}
      trailing={button}
      filters={
        <>
          <PeriodBar {...bar} />
          {hasMap && <SegmentTrack segments={segments} onSelect={setView} />}
        </>
      }
    >
      {hasMap && view === 'map' ? (
        <DayRouteView ctx={ctx} employeeId={employeeId} day={period.to} />
      ) : (
        <FieldList ctx={ctx} reads={[read]} data={items} renderItem={draw} />
      )}
    </FieldPage>
  );
}
