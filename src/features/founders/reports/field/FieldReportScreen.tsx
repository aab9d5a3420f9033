/*
 * Shows the field report: visits per day, flags by rule, and reps. ReportFrame receives the report
 * state and calls back with a parsed report and a row menu, and fieldVM shapes that report for
 * Body. Rows lead onward, a flag to the flagged report for its rule and a rep to the drill for
 * their visits. Both links carry the period chosen here, so the next screen covers the same span.
 */
import { useNav } from '@/core/feature/useNav';
import { withQuery } from '@/core/net/paths';
import { joinA11y } from '@/ui/text/joinA11y';

import { ColumnChart } from '../../charts/ColumnChart';
import { periodParams } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { IconTile } from '../../kit/IconTile';
import { Pill } from '../../kit/Pill';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { drillScreenPath } from '../../report-wire/drillPaths';
import { reportRoute } from '../../report-wire/reportKeys';
import { periodWords } from '../frame/headline';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { type ReportState, useReportState } from '../frame/useReportState';
import { field } from './fieldReport';
import type { FieldReport } from './parse';
import { type FieldVM, fieldVM } from './view';

/** Visits against the plan, and those that look wrong. */
export function FieldReportScreen() {
  const { lang, r } = useBoardCopy();
  const state = useReportState(field);
  // The sub line names the period echoed in the answer and passes null until there is one, whereas
  // Body gets the period held in the state, which is what its links need.
  return (
    <ReportFrame kind={field} state={state} sub={r(periodWords(state.q.data?.period ?? null, lang))}>
      {(report, menu) => <Body view={fieldVM(report, lang)} period={state.period} menu={menu} />}
    </ReportFrame>
  );
}

/**
 * The period type is taken from ReportState, so it follows that type when it changes.
 */
interface BodyProps {
  view: FieldVM;
  period: ReportState<FieldReport>['period'];
  menu: RowMenu;
}

/**
 * The chart section disappears altogether when days is null, but flags and reps keep their
 * headings and put a quiet note in place of an empty list.
 */
function Body({ view: { days, flags, reps }, period, menu }: BodyProps) {
  const { t, r } = useBoardCopy();
  const { open } = useNav();
  // Computed once and added to both kinds of link, so flags and reps cannot open on different
  // periods.
  const span = periodParams(period);
  // Goes to the flagged report narrowed to one rule. The press and the menu's open action both use
  // it, so they lead to the same place.
  const openRule = (rule: string) => open(withQuery(reportRoute('flagged'), { rule_code: rule, ...span }));
  // The key becomes the id the drill asks for, so it must be the rep's key and not the name. The
  // name travels along as the label, which the drill's header shows until its own title arrives.
  const openRep = (key: string, name: string) => open(drillScreenPath('rep_visits', key, name, span));
  return (
    <>
      {days && (
        <>
          <FoundersSection title={t('founders.visits_per_day')} />
          <Card>
            <ColumnChart {...days} label={t('founders.visits_per_day')} />
          </Card>
        </>
      )}
      <FoundersSection title={t('founders.look_wrong')} />
      {flags.length === 0 && <Quiet text={t('founders.no_flags')} />}
      {flags.length > 0 && (
        <FoundersList>
          {flags.map(({ code, icon, tone, title, sub, count }) => (
            <Row
              key={code}
              lead={<IconTile icon={icon} tone={tone} />}
              title={r(title)}
              sub={r(sub)}
              end={<Pill label={count} tone={tone} />}
              accessibilityLabel={joinA11y(r(title), r(sub), count)}
              onPress={() => openRule(code)}
              onLongPress={menu(r(title), r(sub), { open: () => openRule(code) })}
            />
          ))}
        </FoundersList>
      )}
      <FoundersSection title={t('founders.reps')} />
      {reps.length === 0 && <Quiet text={t('founders.no_reps')} />}
      {reps.length > 0 && (
        <FoundersList>
          {reps.map(({ key, name, sub, flags: flagged, many }) => {
            // One handler for the press and the menu. The pill beside it is drawn only when the
            // view marks the rep as having many flags; otherwise the count is not shown on the
            // row.
            const show = () => openRep(key, name);
            return (
              <Row
                key={key}
                title={name}
                sub={r(sub)}
                end={many && <Pill label={flagged} tone="bad" />}
                onPress={show}
                onLongPress={menu(name, r(sub), { open: show, openLabel: t('founders.drill_title_rep') })}
              />
            );
          })}
        </FoundersList>
      )}
    </>
  );
}
