/*
 * Shows a month's field visits: three summary tiles on top, then a card per representative with a
 * ring for the share achieved. The month from `useMonth` drives the read, and the raw answer is
 * parsed here before `MonthPage` gets it. Tiles and cards are built from that one parsed month, so
 * they describe the same people.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate, isolateNumber } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { useHrFieldMonitoring } from '@/features/field/useHrFieldMonitoring';
import { countUnderCalling, countWithTarget } from '@/features/field/visitTargets';
import { PressRow } from '@/ui/list/PressRow';
import { formatInt } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GX } from '@/ui/looks/glass/gx';
import { Ring } from '@/ui/looks/glass/Ring';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { type MonitoredRep, parseMonitoring } from '../data/hrParse';
import { band, lastCallLabel, roleLabel, visitsLabel } from '../model/fieldMonth';
import { MonthPage, useMonth } from '../parts/MonthPage';
import { SummaryTile } from '../parts/SummaryTile';
import { Words } from '../parts/Words';

/**
 * Taken from the parser's return type, so a change of shape there shows up here at compile time.
 */
type Month = ReturnType<typeof parseMonitoring>;

/** "/hr/monitoring": how many visits each representative has made in a month, of those that were planned. */
export function HrMonitoringScreen() {
  const of = useMonth();
  const read = useHrFieldMonitoring(of.month);
  // Parsing again at each render would hand every memoised row a new `rep` and undo its memo.
  // Before there is an answer, the missing value passes through unparsed.
  const data = useMemo(() => read.data && parseMonitoring(read.data), [read.data]);
  return (
    <MonthPage
      title="hr.monitoring"
      of={of}
      read={{ ...read, data }}
      rows={(month) => {
        // With nobody to show, the summary is left out too, so no tiles full of zeros appear; the
        // page gets an empty list.
        if (month.reps.length === 0) return [];
        const reps = month.reps.map((rep) => ({ key: rep.rep_id, node: <RepRow ctx={of.ctx} rep={rep} /> }));
        return [{ key: 'summary', node: <Summary ctx={of.ctx} month={month} /> }, ...reps];
      }}
    />
  );
}

/**
 * The visit total is taken from the answer as it stands, while the other two figures are counted
 * from the representatives.
 */
const Summary = ({ ctx: { t }, month: { total_visits: total, reps } }: { ctx: ViewContext; month: Month }) => (
  <View style={styles.tiles}>
    <SummaryTile icon="walk-outline" tone="blue" value={formatInt(total)} label={t('hr.monitorVisits')} />
    <SummaryTile
      icon="people-outline"
      tone="gray"
      value={formatInt(countWithTarget(reps))}
      label={t('hr.monitorWithTarget')}
    />
    <SummaryTile
      icon="alert-circle-outline"
      tone="red"
      value={formatInt(countUnderCalling(reps))}
      label={t('hr.monitorBehind')}
    />
  </View>
);

/**
 * Visits stand on the second line, and role and last call below it. The accessibility label joins
 * the same texts, so a change to one should be made in the other.
 */
const RepRow = memo(function RepRow({ ctx, rep }: { ctx: ViewContext; rep: MonitoredRep }) {
  const { achievement_pct: pct, full_name, last_visit_at: last } = rep;
  const [name, visits] = [isolate(full_name), visitsLabel(ctx, rep)];
  const about = joined(roleLabel(ctx, rep.role), lastCallLabel(ctx, last));
  // Only the printed share is rounded; the ring and `band` get the exact figure. With 79.6 the
  // text reads 80%, but the colour is chosen for 79.6. A null share prints a dash, which is kept
  // out of the accessibility label.
  const share = pct === null ? '—' : isolateNumber(`${Math.round(pct)}%`);
  const { color, track } = band(pct);
  return (
    <GlassCard variant="soft">
      <PressRow accessibilityLabel={joinA11y(name, visits, about, pct === null ? null : share)} style={styles.row}>
        <Ring size={46} stroke={5} pct={pct} color={color} track={track}>
          <Text fixed variant="micro" weight="bold" style={styles.share}>
            {share}
          </Text>
        </Ring>
        <Words title={name} sub={visits}>
          <Text variant="caption" style={styles.about}>
            {about}
          </Text>
        </Words>
      </PressRow>
    </GlassCard>
  );
});

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 10 },
  row: { minHeight: 68, paddingVertical: 10, paddingHorizontal: 14 },
  share: { color: GX.label },
  about: { color: GX.label2 },
});
