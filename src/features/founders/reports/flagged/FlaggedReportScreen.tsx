/*
 * Shows the visits flagged under one rule and lets each be fined or passed on as a task. The
 * report state gives the data and the filters, and useFlagFine holds the ids that are gone. The
 * screen takes these out of the report before ReportFrame gets it, so a fined visit leaves the
 * list and its representative's count together. The chosen representative narrows the rows through
 * flaggedVM and leaves the chips complete.
 */
import { joinA11y } from '@/ui/text/joinA11y';

import { joinCopy, msg } from '../../copy/copy';
import { ruleCopy } from '../../copy/ruleCopy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Chips } from '../../kit/Chips';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { RowNotice } from '../../kit/RowNotice';
import { periodWords } from '../frame/headline';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { useFlagFine, withoutFlag } from './fine';
import { flagged } from './flaggedReport';
import type { FlaggedReport } from './parse';
import { flaggedVM, type FlaggedVisitRowVM, managerTaskTitle } from './view';
import { VisitEnd } from './VisitEnd';

/** The visits that one rule finds odd. Each can be fined. */
export function FlaggedReportScreen() {
  const { t, r, lang } = useBoardCopy();
  const state = useReportState(flagged);
  const { data } = state.q;
  // Gets the fetched report and not the reduced one below, because the version sent with a fine is
  // looked up in its visits, and a visit already taken out could not be found there.
  const fine = useFlagFine(data);
  // Takes out one gone id after another. An id that is no longer in the report changes nothing, as
  // withoutFlag then returns what it was given. Without data this stays undefined.
  const left = data && [...fine.gone].reduce(withoutFlag, data);
  const rule = state.filters['rule_code'];
  // Null means everyone. Pressing the chosen chip again sets the filter back to null.
  const rep = state.filters['rep'] ?? null;
  const sub = joinCopy([msg('report_flagged'), periodWords(data?.period ?? null, lang)]);
  return (
    <ReportFrame
      kind={flagged}
      state={{ ...state, q: { ...state.q, data: left } }}
      title={rule ? r(ruleCopy(rule)) : undefined}
      sub={r(sub)}
      empty={t('founders.no_flags')}
    >
      {(report, menu) => (
        <>
          <Reps report={report} value={rep} onChange={(id) => state.setFilter('rep', id === rep ? null : id)} />
          <RowNotice of={fine} rows={report.visits.map(({ flag_id: id }) => ({ id }))} />
          <Visits rows={flaggedVM(report, lang, rep).visits} menu={menu} onFine={(id) => void fine.run(id)} />
        </>
      )}
    </ReportFrame>
  );
}

interface RepsProps {
  report: FlaggedReport;
  value: string | null;
  onChange: (id: string) => void;
}

function Reps({ report, value, onChange }: RepsProps) {
  const { t, lang } = useBoardCopy();
  // The chips come from the report's representatives and not from the rows in view, so another one
  // can be picked while the list is narrowed.
  const { chips } = flaggedVM(report, lang);
  return (
    <>
      <FoundersSection title={t('founders.reps')} />
      <Chips options={chips} value={value} onChange={onChange} />
    </>
  );
}

interface VisitsProps {
  rows: readonly FlaggedVisitRowVM[];
  menu: RowMenu;
  /**
   * Takes the flag's id, which is also the row's id.
   */
  onFine: (id: string) => void;
}

function Visits({ rows, menu, onFine }: VisitsProps) {
  const { t, r, lang } = useBoardCopy();
  return (
    <>
      <FoundersSection title={t('founders.col_visits')} />
      {rows.length === 0 && <Quiet text={t('founders.no_flags')} />}
      {rows.length > 0 && (
        <FoundersList>
          {rows.map(({ id, title, sub, minutes, distance, far, visit }) => {
            // One handler serves both tap and long press. The task names an assignee only when the
            // manager is known: spreading null adds no key, so the field is absent rather than
            // null.
            const open = menu(title, sub, {
              task: {
                title: r(managerTaskTitle(visit, lang)),
                due: 'tomorrow',
                ...(visit.rep.manager_employee_id && { assigneeEmployeeId: visit.rep.manager_employee_id }),
              },
              extra: [
                { key: 'fine', icon: 'flag', label: t('founders.fine'), danger: true, onPress: () => onFine(id) },
              ],
            });
            return (
              <Row
                key={id}
                title={title}
                sub={sub}
                end={<VisitEnd minutes={r(minutes)} distance={r(distance)} far={far} />}
                accessibilityLabel={joinA11y(title, sub, r(minutes), r(distance))}
                onPress={open}
                onLongPress={open}
              />
            );
          })}
        </FoundersList>
      )}
    </>
  );
}
