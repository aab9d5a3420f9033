/*
 * Lays out a report screen: header, filter bar, headline, body, actions and freshness, in that
 * order. ReportFrame reduces the query to `answer`, which is dropped on an error, and `report`,
 * which also needs data. With a `report` the headline and the caller's `children` are drawn;
 * without one NoReport says why. RowMenus wraps it all, so that the body can get its row menu.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { isNotFounder } from '../../data/get';
import { BackRow } from '../../kit/BackRow';
import { BoardSkeleton } from '../../kit/BoardSkeleton';
import { FoundersFrame } from '../../kit/FoundersFrame';
import { FoundersHeader } from '../../kit/FoundersHeader';
import { LoadError } from '../../kit/LoadError';
import { PullControl } from '../../kit/PullControl';
import { Quiet } from '../../kit/Quiet';
import { useBack } from '../../kit/useBack';
import type { ReportEnvelope } from '../../report-wire/envelope';
import { reportTitle } from '../../report-wire/reportCopy';
import type { FilterChip } from './FilterBar';
import { FreshLine } from './FreshLine';
import { ReportActions } from './ReportActions';
import { ReportHeadline } from './ReportHeadline';
import type { ReportKind } from './ReportKind';
import { type RowMenu, RowMenus, useReportRowMenu } from './rowMenu';
import { useReportFilters } from './useReportFilters';
import type { ReportState } from './useReportState';

/**
 * Called as a plain function by Body, not rendered as a component, so any hook inside it would
 * belong to Body.
 */
type Draw<Report> = (report: Report, menu: RowMenu) => ReactNode;

interface Props<Report extends ReportEnvelope> {
  kind: ReportKind<Report>;
  state: ReportState<Report>;
  /** In place of the report's name. */
  title?: string;
  sub?: string | null;
  /** Filters of its own, after the period. Their sheets go into `top`. */
  chips?: readonly FilterChip[];
  /** Between the headline and the body, and there in every state. */
  top?: ReactNode;
  /** For an answer without data, when the period may not be the reason. */
  empty?: string;
  children: Draw<Report>;
}

/** Everything around a report's body. */
export function ReportFrame<Report extends ReportEnvelope>({
  kind,
  state,
  title,
  sub,
  chips,
  top,
  empty,
  children,
}: Props<Report>) {
  const { t, r, lang } = useBoardCopy();
  const { q, filters, period } = state;
  const name = title ?? r(reportTitle(kind.key));
  const { bar, sheets } = useReportFilters(kind.key, state, chips);
  const goBack = useBack();
  // after a failed refresh the old figures would pass for the new ones
  const answer = q.isError ? undefined : q.data;
  // An answer without data loses its headline and body, but `answer` still goes to ReportActions
  // and FreshLine, so it can be exported.
  const report = answer && kind.hasData(answer) ? answer : undefined;

  // The bar must stay the second child, because `stickyIndex` 1 points at it; that is why the back
  // row and the header share one View. The actions remain after other failures, and go only when
  // the error is that of isNotFounder.
  return (
    <RowMenus about={{ key: kind.key, filters, period }}>
      <FoundersFrame refreshControl={<PullControl />} stickyIndex={bar ? 1 : undefined}>
        <View>
          <BackRow label={t('founders.tab_reports')} onPress={goBack} />
          <FoundersHeader title={name} sub={sub} />
        </View>
        {bar}
        {report && <ReportHeadline headline={kind.headline(report, lang)} report={report} state={state} />}
        {top}
        {!report && <NoReport kind={kind} state={state} empty={empty} />}
        {report && <Body report={report} draw={children} />}
        {!isNotFounder(q.error) && <ReportActions kind={kind} state={state} title={name} report={answer} />}
        <FreshLine freshness={answer?.freshness} />
      </FoundersFrame>
      {sheets}
    </RowMenus>
  );
}

/**
 * A component of its own, so that the hook runs below RowMenus; ReportFrame renders RowMenus and
 * therefore stands above it.
 */
const Body = <Report,>({ report, draw }: { report: Report; draw: Draw<Report> }) => (
  <>{draw(report, useReportRowMenu())}</>
);

function NoReport<Report extends ReportEnvelope>({
  kind,
  state,
  empty,
}: Pick<Props<Report>, 'kind' | 'state' | 'empty'>) {
  const { t } = useBoardCopy();
  const { q, filters } = state;
  // Comes before the pending check: without the filter it needs, a report shows this note and not
  // a skeleton.
  if (kind.needs && !filters[kind.needs]) return <Quiet text={t('founders.report_not_ready')} />;
  if (q.isPending) return <BoardSkeleton />;
  // Settled without an error, yet there is no report: the answer holds no data.
  if (!q.isError) return <Quiet text={empty ?? t('founders.report_empty')} />;
  return (
    <LoadError
      error={q.error}
      failed={t('founders.report_error')}
      notFound={t('founders.report_not_ready')}
      onRetry={() => void q.refetch()}
    />
  );
}
