/*
 * Shows one representative from the roster: visits against target, days worked, the week's plan,
 * sales by month and the latest visits. The id in the route is looked up in the roster, and that
 * entry is handed down, so the details mount for someone on the list alone. Sales, plan and visits
 * are separate reads, and a failure in one leaves the others standing.
 */
import { numberOf, recordsOf } from '@/core/feature/parse';
import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';
import { SparkTrend } from '@/ui/chart/SparkTrend';
import { bidiLTR, currentPeriod, formatInt, formatPeriodShort } from '@/ui/looks/glass/figures';

import { Label } from '../../kit/captions';
import { CountStrip } from '../../kit/CountStrip';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { useRouteParams } from '../../kit/useRouteParams';
import { visitDetailPath } from '../../links';
import { useRepPlannedWeek } from '../../plan/useRepPlannedWeek';
import { useMyAlphaSales } from '../../useMyAlphaSales';
import { VisitCard } from '../../visits/VisitCard';
import { useVisitsFeed } from '../../workday/visitReads';
import { type RosterRow, useTeamRoster } from '../data/useTeamRoster';
import { RosterPage } from './RosterPage';

/**
 * Used for both the read's limit and the number in the heading, which keeps the two in agreement.
 */
const RECENT = 8;

/** A representative's sales in pieces: a supervisor may not see money. */
function SalesTrend({ repId }: { repId: string }) {
  const t = useT();
  const lang = useLanguage();
  const read = useMyAlphaSales({ repId });
  // Units that can't be read as a number count as 0, so the month keeps its place in the trend.
  const months = recordsOf(read.data?.['months'], ({ period, units }) => ({
    m: formatPeriodShort(period, lang),
    v: numberOf(units) ?? 0,
    now: period === currentPeriod(),
  }));
  // Without an entry for the current period this is undefined, and the card then has no figure in
  // its corner.
  const running = months.find(({ now }) => now);
  return (
    <FileCard icon="trending-up" title={t('roster.sales')} end={running && <Label text={formatInt(running.v)} />}>
      <QueryNotice query={read} />
      {months.length > 0 && <SparkTrend months={months} />}
    </FileCard>
  );
}

/**
 * Takes an entry already found, so the reads below have an id from the first render.
 */
function Rep({ rep }: { rep: RosterRow }) {
  const t = useT();
  const nav = useNav();
  // The plan's loading and failure are not shown separately; without data its count is a dash.
  const week = useRepPlannedWeek(rep.rep_id).data;
  const visits = useVisitsFeed({ repId: rep.rep_id, limit: RECENT });
  // 5 visits of 20 read 5/20, kept left to right in any language. Without a target, 5 stands
  // alone, as 5/0 would mean nothing.
  const ratio = (done: number, of: number) => bidiLTR(of > 0 ? `${done}/${of}` : String(done));
  // A week with nothing planned gives a dash, the same as one not yet read.
  const counts = [
    { label: t('home.visits'), value: ratio(rep.actual_visits, rep.expected_visits) },
    { label: t('roster.daysWorked'), value: rep.days_worked },
    { label: t('roster.weekPlan'), value: week?.planned ? ratio(week.done, week.planned) : '—' },
  ];
  return (
    <>
      <CountStrip counts={counts} />
      <SalesTrend repId={rep.rep_id} />
      <Eyebrow>{t('roster.recent', { count: RECENT })}</Eyebrow>
      <QueryNotice query={visits} />
      {visits.data?.length === 0 && <Notice text={t('roster.noVisits')} />}
      {visits.data?.map((visit) => (
        <VisitCard key={visit.id} visit={visit} onPress={() => nav.open(visitDetailPath(visit.id))} />
      ))}
    </>
  );
}

/**
 * Looks the id up in the same roster read that the page makes. While it loads, the title falls
 * back to the general one. The message for an unknown id sits inside the function given to the
 * page, which is called once there is a roster, so it doesn't flash up before the list has
 * arrived.
 */
export function RepScreen() {
  const t = useT();
  const repId = useRouteParams()('repId');
  const rep = useTeamRoster().data?.find(({ rep_id }) => rep_id === repId);
  return (
    <RosterPage title={rep ? isolateText(rep.full_name) : t('roster.title')}>
      {() => (rep ? <Rep rep={rep} /> : <Notice text={t('roster.notYours')} />)}
    </RosterPage>
  );
}
