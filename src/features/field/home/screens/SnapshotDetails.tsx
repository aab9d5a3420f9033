/*
 * Shows this month's visit metrics on four pages: totals, weekdays, visit frequency and a ranking
 * of representatives. One query feeds them all, so changing page reads nothing new. Tabs and
 * swipes both set the same page state, and the page shown follows from it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useNow } from '@/core/feature/useNow';
import { isolate } from '@/core/format/bidi';
import { dateRange, weekdayChip } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { swipeTarget } from '@/ui/list/swipeTarget';
import { useCardSwipe } from '@/ui/list/useCardSwipe';
import { bidiLTR, formatInt } from '@/ui/looks/glass/figures';
import { Text } from '@/ui/text/Text';

import { Hint, Label } from '../../kit/captions';
import { CountStrip } from '../../kit/CountStrip';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { FileCard } from '../../kit/FileCard';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { QueryNotice } from '../../kit/QueryNotice';
import { TabBar } from '../../kit/TabBar';
import { Tag } from '../../kit/Tag';
import { type Metrics, useMetrics } from '../data/useMetrics';
import { resolveRange } from '../model/resolveRange';
import { BarMini } from '../parts/BarMini';
import { HeroMetricCard } from '../parts/HeroMetricCard';
import { VIOLET } from '../parts/violet';

/**
 * The order serves both the tabs and the swipes. Each name is also part of translation keys, for
 * the tab and, on all but the first page, for the card's title.
 */
const PAGES = ['visits', 'weekdays', 'frequency', 'ranking'] as const;
/**
 * Matched by position to the counts in the metrics: the third label, 4–5, belongs to the count at
 * index 2. Reordering these alone would put counts under wrong labels.
 */
const FREQUENCIES = ['1', '2–3', '4–5', '6–9', '10+'];

/**
 * The first page has its own layout and returns early; the other three share one card and differ
 * in its content.
 */
function MetricPage({ page, metrics, period }: { page: (typeof PAGES)[number]; metrics: Metrics; period: string }) {
  const t = useT();
  if (page === 'visits') {
    const counts = [
      { label: t('home.clients'), value: metrics.clients_visited },
      { label: t('home.atPlace'), value: metrics.in_fence, color: TONES.green.fg },
      { label: t('snapshot.away'), value: metrics.out_of_fence, color: TONES.red.fg },
    ];
    return (
      <>
        <HeroMetricCard metrics={metrics} period={period} />
        <CountStrip counts={counts} />
      </>
    );
  }
  // At most seven bars are made, and the index in the array is the day number that the label is
  // made from.
  const weekdays = metrics.by_weekday.slice(0, 7).map((value, day) => ({ label: weekdayChip(t, day), value }));
  // A count missing from the metrics becomes 0, so all five bars are there. The labels are held
  // left to right, or a range such as 2–3 could read backwards in a right-to-left text.
  const frequencies = FREQUENCIES.map((label, at) => ({ label: bidiLTR(label), value: metrics.by_frequency[at] ?? 0 }));
  // The ranking keeps the order it is given and numbers it from 1, without sorting or treating
  // equal counts as a tie. The tint goes to the row at index 0.
  return (
    <FileCard icon="stats-chart-outline" title={t(`snapshot.${page}Title`)}>
      {page !== 'ranking' && <BarMini data={page === 'weekdays' ? weekdays : frequencies} />}
      {page === 'ranking' && <Hint text={metrics.top_reps.length === 0 && t('roster.noVisits')} />}
      {page === 'ranking' &&
        metrics.top_reps.map(({ id, name, count }, at) => (
          <View key={id} style={[look.line, styles.rank, at === 0 && styles.first]}>
            <Tag tone="gray" label={formatInt(at + 1)} />
            <Text variant="body" numberOfLines={1} style={[look.grow, look.ink]}>
              {isolate(name)}
            </Text>
            <Label text={formatInt(count)} />
          </View>
        ))}
    </FileCard>
  );
}

/** This month, one figure a page. */
export function SnapshotDetails() {
  const t = useT();
  // The range is fixed to this month, so no picked days are passed along.
  const range = resolveRange('this_month', useNow());
  const query = useMetrics(range);
  const period = dateRange(t, ...range.days);
  const [page, setPage] = useState<(typeof PAGES)[number]>('visits');
  // The swipe distance is turned into a page index, or null when the page should stay. From
  // weekdays, at index 1 of 4, a target of 2 gives frequency. The fallback to the present page
  // covers an index outside the list.
  const swipe = useCardSwipe((dx) => {
    const to = swipeTarget(PAGES.indexOf(page), PAGES.length, dx);
    if (to !== null) setPage(PAGES[to] ?? page);
  });
  // The swipe handlers sit on the metrics alone, so the tabs stay still and there is nothing to
  // swipe before the data arrives.
  return (
    <CrmPage title={t('snapshot.title')} sub={period}>
      <CrmScroll>
        <TabBar tabs={PAGES.map((key) => [key, t(`snapshot.${key}`)])} value={page} onChange={setPage} />
        <QueryNotice query={query} />
        {query.data && (
          <Animated.View {...swipe.handlers} style={[look.stack, swipe.style]}>
            <MetricPage page={page} metrics={query.data} period={period} />
          </Animated.View>
        )}
      </CrmScroll>
    </CrmPage>
  );
}

const styles = StyleSheet.create({
  rank: { gap: 10, minHeight: 44, paddingHorizontal: 10, borderRadius: 12 },
  first: { backgroundColor: VIOLET.tint },
});
