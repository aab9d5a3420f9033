/*
 * Holds the inbox of customer reports and the page of a single report. Both draw the same card,
 * which names the invoice, the amount remaining, the reason and the status. The page adds the last
 * payment day, the notes, links to the account statement and to the place on a map, and the
 * decision footer, whose sheet is the one made for reports.
 */
import type { PropsWithChildren } from 'react';

import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { openLink } from '@/platform/links/openLink';
import { GhostButton } from '@/ui/button/GhostButton';
import { KV } from '@/ui/looks/collect/KV';

import { mapUrl, REPORT_TONE } from '../data/reports';
import { type CustomerReport, useReport, useReportsInbox } from '../data/requestReads';
import { Page } from '../kit/Page';
import { toneIn, useCollect } from '../kit/useCollect';
import { COLLECT_REPORTS_PATH, collectAccountPath, collectReportPath } from '../links';
import { Decision } from './Decision';
import { ReportDecisionSheet } from './ReportDecisionSheet';
import { RequestCard, RequestNotes } from './RequestCard';
import { RequestInbox } from './RequestInbox';

/**
 * Serves the inbox with a `path` and the detail page without one, where `children` add further
 * rows.
 */
function ReportCard({ r, path, children }: PropsWithChildren<{ r: CustomerReport; path?: string }>) {
  const { t, word } = useCollect();
  // The status text can name who decided and the new date, so these are handed over with the
  // status. Before a decision there may be no decider, and an empty string is passed instead of
  // null.
  const reportStatusText = word('collect.rep_st_', r.status, {
    cm: r.cm,
    by: r.decided_by ?? '',
    date: dmy(r.new_date),
  });
  return (
    <RequestCard
      of={r}
      path={path}
      what={`${t('collect.invoice_title', { no: r.inv_no })} · ${isolate(dmy(r.inv_date))}`}
      amount={r.remaining_iqd}
      meta={joined(word('collect.rep_reason_', r.reason), t('collect.rep_by', { by: r.by, date: dmy(r.at) }))}
      tone={toneIn(REPORT_TONE, r.status)}
      status={reportStatusText}
    >
      {children}
    </RequestCard>
  );
}

/**
 * Unlike the discounts, reports come in two groups, waiting and own, with no group for decided
 * ones.
 */
export function CollectReportsScreen() {
  const { t } = useCollect();
  return (
    <Page title={t('collect.reps_title')} query={useReportsInbox()}>
      {({ waiting, mine }) => (
        <RequestInbox
          sections={[
            ['collect.reps_waiting_head', waiting],
            ['collect.reps_mine', mine],
          ]}
          empty="collect.reps_empty"
        >
          {(r) => <ReportCard key={r.id} r={r} path={collectReportPath(r.id)} />}
        </RequestInbox>
      )}
    </Page>
  );
}

/**
 * Splits the answer into the report and the rest, which holds the two rights that `Decision`
 * needs.
 */
export function CollectReportScreen({ id }: { id: number | null }) {
  const { t } = useCollect();
  return (
    <Page title={t('collect.rep_detail_title')} back={COLLECT_REPORTS_PATH} query={useReport(id)}>
      {({ report, ...rights }) => <ReportView r={report} rights={rights} />}
    </Page>
  );
}

/**
 * The day row depends on the original `end_date`, but shows `new_date` once there is one. A report
 * due on the 10th and extended to the 17th shows the 17th; a report without an `end_date` has no
 * such row, even if a new date was set.
 */
function ReportView({ r, rights }: { r: CustomerReport; rights: { can_decide: boolean; can_withdraw: boolean } }) {
  const { t, nav } = useCollect();
  // The map button needs both coordinates. They are compared with null, so a coordinate of 0 still
  // counts as a place.
  const { lat, lng } = r;
  return (
    <>
      <ReportCard r={r}>
        {r.end_date && <KV k={t('collect.inv_last_day')} v={dmy(r.new_date ?? r.end_date)} />}
        <RequestNotes of={r} />
      </ReportCard>
      <GhostButton
        icon="store"
        label={t('collect.statement')}
        onPress={() => nav.open(collectAccountPath(r.cust_acc))}
      />
      {lat !== null && lng !== null && (
        <GhostButton icon="pin" label={t('collect.rep_place')} onPress={() => void openLink(mapUrl(lat, lng))} />
      )}
      <Decision kind="reports" id={r.id} rights={rights}>
        {(sheet) => <ReportDecisionSheet {...sheet} report={r} />}
      </Decision>
    </>
  );
}
