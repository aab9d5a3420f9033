/*
 * Lists the reports in groups with their first figures for a chosen period. HubBody holds the
 * period, loads the answer for it and hands the groups down. Each Group opens a report on a press
 * and a menu on a long press. The chosen period travels along with both, but only as far as the
 * report in question can show it. The provider has to stand around HubBody, because Group asks for
 * the menu opener from inside it.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { stripIsolates } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { withQuery } from '@/core/net/paths';
import { clock } from '@/platform/clock/clock';

import { msg, SEP } from '../../copy/copy';
import type { FoundersPeriod, PeriodRule } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { OF_TODAY, useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { FoundersFrame } from '../../kit/FoundersFrame';
import { FoundersHeader } from '../../kit/FoundersHeader';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { LoadError } from '../../kit/LoadError';
import { PullControl } from '../../kit/PullControl';
import { LongPressMenuProvider, useLongPressOpener } from '../../menu/LongPressMenu';
import { FOUNDERS_SAVED_PATH, type ReportKey, reportRoute } from '../../report-wire/reportKeys';
import { hubPath, routeParams } from '../../report-wire/reportPaths';
import { askContext } from '../frame/askContext';
import { FilterBar } from '../frame/FilterBar';
import { FreshLine } from '../frame/FreshLine';
import { periodChipCopy, type PeriodSupport, resolveFor } from '../frame/periods';
import { PeriodSheet } from '../frame/PeriodSheet';
import { HubRow } from './HubRow';
import { parseHub } from './parse';
import { type HubGroupVM, type HubRowVM, hubVM } from './view';

/**
 * Also spread into the rules below, so whatever is quick to pick is among the supported periods
 * too.
 */
const QUICK: readonly PeriodRule[] = ['this_month', 'last_month', 'this_quarter', 'last_quarter', 'this_year'];
/**
 * The list itself cannot compare, which is why the sheet further down gets a fixed false and a
 * handler that does nothing.
 */
const SUPPORT: PeriodSupport = {
  rules: ['today', 'last_7_days', 'this_week', ...QUICK],
  custom: true,
  quick: QUICK,
  compare: false,
};

/** Every report with its first figures. */
export const ReportsHubScreen = () => (
  <LongPressMenuProvider>
    <HubBody />
  </LongPressMenuProvider>
);

function HubBody() {
  const { t, r, lang } = useBoardCopy();
  const { open } = useNav();
  // Null until somebody picks a period. The path is then built without one, the chip is not
  // active, and no period is passed on to a report.
  const [period, setPeriod] = useState<FoundersPeriod | null>(null);
  const [isPicking, setPicking] = useState(false);
  // The path depends on the period, so a new choice asks for a new answer.
  const hub = useLive(foundersKeys.hub, hubPath(period), { parse: parseHub, ...OF_TODAY });
  const today = baghdadDay(clock.now());
  // after a failed refresh the old figures would pass for the new ones
  const answer = hub.isError ? undefined : hub.data;
  // Without a choice the two uses part ways: the rows are labelled with this quarter, while the
  // chip shows the general word for a period.
  const chosen = periodChipCopy(period, lang, today);
  const groups = hubVM(answer ?? null, lang, chosen ?? msg('period_this_quarter'));
  // Fitted for each report anew, as each supports different periods. Null comes out both when
  // nothing is chosen and when the report cannot show the choice; the report then opens with its
  // own period.
  const carried = (key: ReportKey) => period && resolveFor(key, period, today);
  const chip = {
    key: 'period',
    icon: 'cal',
    label: r(chosen) || t('founders.fb_period'),
    active: period !== null,
    onPress: () => setPicking(true),
  } as const;
  // `stickyIndex` counts the children of the frame from 0, so 1 is the filter bar. Putting
  // something before the bar means changing the number. The link to the saved reports goes to the
  // first group only, and so is absent while there are no groups.
  return (
    <>
      <FoundersFrame refreshControl={<PullControl />} stickyIndex={1}>
        <FoundersHeader title={t('founders.tab_reports')} sub={t('founders.hub_sub')} />
        <FilterBar chips={[chip]} busy={hub.isLoading} />
        {hub.isError && (
          <LoadError error={hub.error} failed={t('founders.hub_error')} onRetry={() => void hub.refetch()} />
        )}
        {groups.map((group, at) => (
          <Group
            key={group.group}
            group={group}
            link={
              at === 0 ? { label: t('founders.saved_reports'), onPress: () => open(FOUNDERS_SAVED_PATH) } : undefined
            }
            carried={carried}
          />
        ))}
        <FreshLine freshness={answer?.freshness} />
      </FoundersFrame>
      <PeriodSheet
        visible={isPicking}
        support={SUPPORT}
        value={period}
        compare={false}
        onApply={setPeriod}
        onCompare={() => undefined}
        onClose={() => setPicking(false)}
      />
    </>
  );
}

interface GroupProps {
  group: HubGroupVM;
  /**
   * Given to the first group only.
   */
  link?: { readonly label: string; readonly onPress: () => void };
  /** The period of the list, as far as a report can show it. */
  carried: (key: ReportKey) => FoundersPeriod | null;
}

function Group({ group: { title, rows }, link, carried }: GroupProps) {
  const { t, r } = useBoardCopy();
  const { open } = useNav();
  const openMenu = useLongPressOpener();
  // Gives undefined without an opener, so the row gets no long press handler. `openReport` comes
  // in from the row, so that the menu and a plain press lead to the same place.
  function menuOf({ key, title: name, sub, delta, period }: HubRowVM, openReport: () => void) {
    const [label, figures] = [r(name), r(sub)];
    // Empty and absent parts drop out before joining, so no separator is left hanging: a row
    // without period and change shows just its figures.
    const words = (parts: readonly (string | undefined)[]) => parts.filter(Boolean).join(SEP);
    return openMenu
      ? () =>
          openMenu({
            title: label,
            sub: words([r(period), figures, delta?.text]),
            open: openReport,
            openLabel: t('founders.lp_open_report'),
            ask: { ctx: askContext({ key, filters: {}, period: carried(key) }), label },
            task: { title: stripIsolates(words([label, figures])), due: 'tomorrow' },
          })
      : undefined;
  }
  return (
    <View>
      <FoundersSection title={r(title)} link={link} />
      <FoundersList>
        {rows.map((row) => {
          // Filters are empty because the hub has none; only the fitted period goes into the
          // route, from which the report's state begins.
          const openReport = () => open(withQuery(reportRoute(row.key), routeParams(row.key, {}, carried(row.key))));
          return <HubRow key={row.key} row={row} onPress={openReport} onLongPress={menuOf(row, openReport)} />;
        })}
      </FoundersList>
    </View>
  );
}
