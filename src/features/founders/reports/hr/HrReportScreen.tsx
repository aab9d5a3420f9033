/*
 * Shows the HR report on the screen. The state hook loads the answer, the frame hands the parsed
 * report and a menu opener to its child function, and hrVM turns the report into ready texts for
 * Body. Body only lays these out and translates the remaining copy.
 */
import { joinA11y } from '@/ui/text/joinA11y';

import { counted } from '../../copy/amounts';
import { joinCopy, msg } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { IconNote } from '../../kit/IconNote';
import { IconTile } from '../../kit/IconTile';
import { Pill } from '../../kit/Pill';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { type TableCell, TableCard } from '../../kit/TableCard';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { hr } from './hrReport';
import { type HrVM, hrVM } from './view';

/** Who works today, and whose requests wait. */
export function HrReportScreen() {
  const { lang, r } = useBoardCopy();
  const state = useReportState(hr);
  // Read from the state and not from the frame's child function, since the header line is needed
  // before there is a report. It is null while loading and also when the answer has no readable
  // number.
  const staff = state.q.data?.today?.staff ?? null;
  const sub = joinCopy([msg('period_today'), staff === null ? null : counted(lang, 'n_staff', staff)]);
  return (
    <ReportFrame kind={hr} state={state} sub={r(sub)}>
      {(report, menu) => <Body view={hrVM(report, lang)} menu={menu} />}
    </ReportFrame>
  );
}

/**
 * An empty list of requests or teams keeps its heading and says so in a quiet line, while the
 * section on missing details disappears altogether. Only the waiting rows pass their texts to
 * `menu`; outside a report that gives undefined, and the row then has no long press.
 */
function Body({ view: { waiting, teams, missing }, menu }: { view: HrVM; menu: RowMenu }) {
  const { t, r } = useBoardCopy();
  return (
    <>
      <FoundersSection title={t('founders.waiting_decision')} />
      {waiting.length === 0 && <Quiet text={t('founders.nothing_waiting')} />}
      {waiting.length > 0 && (
        <FoundersList>
          {waiting.map(({ code, icon, title, sub, count }) => (
            <Row
              key={code}
              lead={<IconTile icon={icon} tone="stone" />}
              title={r(title)}
              sub={r(sub)}
              end={<Pill label={count} tone="stone" />}
              accessibilityLabel={joinA11y(r(title), r(sub), count)}
              onLongPress={menu(r(title), r(sub))}
            />
          ))}
        </FoundersList>
      )}
      <FoundersSection title={t('founders.teams')} />
      {teams.length === 0 && <Quiet text={t('founders.no_teams')} />}
      {teams.length > 0 && (
        <TableCard
          head={[t('founders.col_team'), t('founders.col_people'), t('founders.col_visit_score')]}
          rows={teams.map(({ key, team, people, ...score }) => ({
            key,
            cells: [{ text: team, bold: true }, { text: people }, scoreCell(score)],
          }))}
        />
      )}
      {missing && (
        <>
          <FoundersSection title={t('founders.missing_details')} />
          <FoundersList>
            <Row lead={<IconTile icon="users" tone="warn" />} title={r(missing.title)} sub={r(missing.sub)} />
          </FoundersList>
        </>
      )}
      <IconNote icon="lock" text={t('founders.no_salaries')} />
    </>
  );
}

/**
 * Expects score and tone to be null together, as hrVM makes them. A team with 84.6 arrives as '85'
 * with 'warn' and gets a pill; one without a score gets a plain dash.
 */
const scoreCell = ({ score, tone }: Pick<HrVM['teams'][number], 'score' | 'tone'>): TableCell =>
  score === null ? { text: '—', tone: 'flat' } : { text: score, pill: tone };
