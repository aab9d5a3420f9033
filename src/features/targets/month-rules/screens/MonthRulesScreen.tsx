/*
 * Shows what the rules make of one month, with a switch between months. The chosen month drives
 * the read, and the view model is built from the rules that come back and the filter. Its own flag
 * decides the layout: when set, no list is given and the summary and PersonMonth fill the page;
 * otherwise KpiPage gets a long list of people with the summary on top. Tapping somebody sets the
 * person, which lays a sheet over the page until that sheet reports itself closed.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { currentPeriod, previousPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { SegmentTrack } from '@/ui/form/Segmented';
import { PulseCard } from '@/ui/list/PulseCard';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { ChoiceChips } from '../../kpi/ChoiceChips';
import { KpiPage } from '../../kpi/KpiPage';
import { QuietLine } from '../../kpi/QuietLine';
import type { KpiRead } from '../../kpiRead';
import type { MonthRules } from '../data/monthRules';
import { monthOf } from '../model/metricVM';
import {
  monthRulesHidden,
  monthScreenVM,
  type MonthScreenView,
  monthSwitch,
  type PeopleFilter,
} from '../model/monthScreenVM';
import type { PersonView } from '../model/personVM';
import { tallyLabelsOf } from '../monthCardVM';
import { MonthPersonSheet } from '../parts/MonthPersonSheet';
import { PeopleList } from '../parts/PeopleList';
import { PersonMonth } from '../parts/PersonMonth';
import { PersonRow } from '../parts/PersonRow';
import { VerdictBanner } from '../parts/VerdictBanner';
import { TallyRow } from '../TallyRow';
import { useMonthRules } from '../useMonthRules';

/** What a month costs whoever looks, and those whom they lead. */
export function MonthRulesScreen() {
  const ctx = useCtx(useNow());
  const nav = useNav();
  // Null stands for the current month, worked out on each render instead of being fixed when the
  // screen opens.
  const [picked, pickMonth] = useState<string | null>(null);
  // Not reset when the month changes, so a chosen filter carries over to the other month.
  const [filter, pickFilter] = useState<PeopleFilter | null>(null);
  // Keeps the view as it was when tapped; a later read does not replace it under the open sheet.
  const [person, open] = useState<PersonView | null>(null);
  const current = currentPeriod(ctx.now);
  const month = picked ?? current;
  const read = useMonthRules(month);
  // Hidden data counts as none, so one null check covers both cases from here on.
  const rules = monthRulesHidden(read.data) ? null : read.data;
  // Without rules this passes the empty value on and builds nothing, and the rest of the screen
  // tests vm for that.
  const vm = useMemo(() => rules && monthScreenVM(ctx, rules, filter), [ctx, rules, filter]);

  // a month that cannot be shown must not take away the way to the other one
  const months = vm ? vm.switch : picked && monthSwitch(ctx, { month, months: [current, previousPeriod(current)] });
  // Built once for both layouts, as the list's header or as the page's first child. With no month
  // picked and no view model, months and vm are both empty, so this is too, and NoMonth stands
  // alone.
  const top = (months || vm) && (
    <View style={{ gap: 12, paddingBottom: 14 }}>
      {months && (
        <SegmentTrack
          segments={months.map(({ month: value, label, on }) => ({ value, label, selected: on }))}
          onSelect={pickMonth}
        />
      )}
      {vm && <Summary ctx={ctx} vm={vm} onFilter={pickFilter} onOpen={open} />}
    </View>
  );
  // The list is a function because KpiPage supplies the refresh control, which has to be attached
  // to the scrolling list itself. Testing top as well satisfies PeopleList, which requires an
  // element there.
  return (
    <KpiPage
      title={vm?.title ?? ctx.t('monthRules.title')}
      refresh
      list={
        vm && top && !vm.own
          ? ({ refreshControl }) => (
              <PeopleList ctx={ctx} groups={vm.groups} top={top} onOpen={open} refreshControl={refreshControl} />
            )
          : null
      }
      over={
        person &&
        rules && (
          <MonthPersonSheet
            ctx={ctx}
            rules={rules}
            person={person}
            onClosed={(next) => {
              // Clearing the person takes the sheet away. Only then does next matter: the screen
              // chosen inside it, or null after a plain dismissal.
              open(null);
              if (next) nav.open(next);
            }}
          />
        )
      }
    >
      {top}
      {vm?.me && <PersonMonth ctx={ctx} person={vm.me} month={month} final={vm.final} />}
      {!vm && <NoMonth ctx={ctx} month={month} status={read.status} />}
    </KpiPage>
  );
}

interface SummaryProps {
  ctx: ViewContext;
  vm: MonthScreenView;
  /**
   * Gets the choice picked in the chips. The count is taken out of each choice and appended to its
   * label, so a count of 3 puts " 3" behind the words.
   */
  onFilter: (filter: PeopleFilter) => void;
  /**
   * Used for the viewer's own row, which opens the same sheet as a row in the list.
   */
  onOpen: (person: PersonView) => void;
}

/** What comes first of a month: the own verdict, or how many others there are of each. */
const Summary = ({ ctx, vm, onFilter, onOpen }: SummaryProps) => (
  <>
    {vm.stamp ? (
      <Text variant="caption" style={{ paddingHorizontal: 4, color: tokens.textColors.secondary }}>
        {vm.stamp}
      </Text>
    ) : null}
    {vm.verdict && <VerdictBanner {...vm.verdict} />}
    {!vm.own && <TallyRow tally={vm.tally} labels={tallyLabelsOf(ctx)} />}
    {!vm.own && vm.me && (
      <PulseCard>
        <PersonRow person={vm.me} label={ctx.t('monthRules.own_month')} onOpen={onOpen} />
      </PulseCard>
    )}
    {vm.filters && (
      <ChoiceChips
        choices={vm.filters.map(({ count, ...choice }) => ({ ...choice, label: `${choice.label} ${count}` }))}
        onPick={onFilter}
      />
    )}
    {vm.teamHeader && (
      <Text variant="bodyLarge" accessibilityRole="header" style={{ paddingTop: 6, paddingHorizontal: 4 }}>
        {vm.teamHeader}
      </Text>
    )}
  </>
);

interface NoMonthProps {
  ctx: ViewContext;
  month: string;
  status: KpiRead<MonthRules>['status'];
}

/**
 * Fills the page while there is no view model, and lets the status of the read decide what is
 * said. The raw period is renamed so that month can be the readable text put into the messages.
 */
function NoMonth({ ctx, month: period, status }: NoMonthProps) {
  const month = monthOf(ctx, period);
  switch (status) {
    // Draws nothing, since the default below would already claim that the month has no rules.
    case 'idle':
      return null;
    case 'loading':
      return <SkeletonCard lines={3} />;
    case 'offline':
      return <QuietLine text={ctx.t('monthRules.not_on_phone', { month })} />;
    case 'error':
      return <QuietLine text={ctx.t('kpi.couldnt_load')} />;
    // Also reached when a read succeeded but monthRulesHidden turned its data down.
    default:
      return <QuietLine text={ctx.t('monthRules.none', { month })} />;
  }
}
