import { useCallback, useMemo, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { mirrorChevron } from '@/core/format/direction';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { localDateStr } from '../../base/localDays';
import { GlassPage } from '../../kit/GlassPage';
import { look } from '../../kit/look';
import { MYDAY_PATH } from '../../links';
import { useMonthGoal } from '../data/useMonthGoal';
import { useMyVisits } from '../data/useMyVisits';
import { useVisitsExport } from '../data/useVisitsExport';
import { activeFilterCount, NO_FILTERS } from '../model/visitEntries';
import { type DayHead, visitItems, type VisitView } from '../model/visitItems';
import { goalPeriod, localDayText, periodRange, rangeText } from '../model/visitRanges';
import { MonthGoalCard } from '../parts/MonthGoalCard';
import { type RangeChoice, RangePicker } from '../parts/RangePicker';
import { VisitFilterSheet } from '../parts/VisitFilterSheet';
import { VisitItem } from '../parts/VisitItem';
import { VisitsSums, VisitsWarnings } from '../parts/VisitsState';

/** The employee's own visits over a range: filtered, summed and exported. */
export function MyVisitsScreen() {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const nav = useNav(false, MYDAY_PATH);
  const [choice, choose] = useState<RangeChoice>({ kind: 'month', range: null });
  const [filters, setFilters] = useState(NO_FILTERS);
  const [isFiltering, setFiltering] = useState(false);
  const range = choice.range ?? periodRange(choice.kind, new Date(ctx.now));
  const [from, to, period] = [localDateStr(range.from), localDateStr(range.to), goalPeriod(range.to)];

  const visits = useMyVisits(from, to, filters);
  const goal = useMonthGoal(period);
  const { busy, exportExcel } = useVisitsExport(ctx, visits.entries, range);
  const items = useMemo(() => visitItems(ctx, visits.entries), [ctx, visits.entries]);
  const renderItem = useCallback(
    ({ item }: { item: DayHead | VisitView }) => <VisitItem item={item} onOpen={nav.open} />,
    [nav],
  );

  const header = (
    <View style={look.stack}>
      <View style={look.line}>
        <GlassIconBtn
          icon={mirrorChevron('chevron-back', 'chevron-forward')}
          label={t('common.back')}
          onPress={nav.back}
        />
        <View style={look.grow}>
          <Text variant="barTitle" accessibilityRole="header" style={look.ink}>
            {t('myVisits.title')}
          </Text>
          <Text variant="caption" style={look.soft}>
            {from === to ? localDayText(range.to, ctx.lang) : rangeText(range.from, range.to, ctx.lang)}
          </Text>
        </View>
        <GlassIconBtn
          icon="options-outline"
          label={t('myDay.filter.title')}
          badge={activeFilterCount(visits.hasClasses ? filters : { ...filters, classes: [] }) || null}
          onPress={() => setFiltering(true)}
        />
        {/* while pages still come, the file would lack them without a word */}
        {busy || visits.isBusy ? (
          <ActivityIndicator accessibilityLabel={t('myDay.loading')} color={GX.trust} style={{ width: 38 }} />
        ) : (
          <GlassIconBtn icon="download-outline" label={t('myVisits.export')} onPress={exportExcel} />
        )}
      </View>
      <VisitsWarnings ctx={ctx} visits={visits} />
      <RangePicker ctx={ctx} kind={choice.kind} range={range} onChange={choose} />
      {goal && <MonthGoalCard ctx={ctx} goal={goal} period={period} />}
      <VisitsSums ctx={ctx} visits={visits} />
    </View>
  );
  return (
    <GlassPage>
      <LongList data={items} renderItem={renderItem} ListHeaderComponent={header} refreshControl={<PullToRefresh />} />
      <VisitFilterSheet
        visible={isFiltering}
        filters={filters}
        hasClasses={visits.hasClasses}
        onChange={setFilters}
        onClose={() => setFiltering(false)}
      />
    </GlassPage>
  );
}
