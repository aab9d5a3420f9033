/*
 * Lists a month's attendance with one card per representative, which a tap unfolds into single
 * days. `useMonth` supplies the month and the context: the month drives the read, and the same
 * object goes on to `MonthPage`. Each row keeps its own open state, so several can be unfolded at
 * once.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { formatInt } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';

import { useHrAttendance } from '../data/hrConsole';
import type { AttendanceRep } from '../data/hrParse';
import { dayLabel, hoursLabel, kmLabel } from '../model/fieldMonth';
import { BreakLine } from '../parts/Line';
import { MonthPage, useMonth } from '../parts/MonthPage';
import { Words } from '../parts/Words';

/** "/hr/attendance": who worked on which days of a month, from when to when, and how far they drove. */
export function HrAttendanceScreen() {
  const of = useMonth();
  return (
    <MonthPage
      title="hr.attendance"
      of={of}
      read={useHrAttendance(of.month)}
      rows={(reps) => reps.map((rep) => ({ key: rep.rep_id, node: <RepRow ctx={of.ctx} rep={rep} /> }))}
    />
  );
}

/**
 * Memoised on `ctx` and `rep`, so unfolding one row does not render the others again.
 */
const RepRow = memo(function RepRow({ ctx, rep }: { ctx: ViewContext; rep: AttendanceRep }) {
  const { t, lang } = ctx;
  const [isOpen, setOpen] = useState(false);
  const name = isolate(rep.full_name);
  // Without days there is nothing to unfold: the row then gets no press handler, no chevron and no
  // expanded state, and its second line says so instead of giving figures.
  const hasDays = rep.days.length > 0;
  // `count` stays a raw number, while `n` carries the same figure formatted for display.
  const worked = t('hr.daysWorked', { count: rep.days_worked, n: formatInt(rep.days_worked) });
  const sum = hasDays ? `${worked} · ${kmLabel(t, rep.total_km)}` : t('hr.daysWorkedNone');
  // The key of a day's line joins the day and the start time, because the day alone would clash if
  // somebody started twice on one date.
  return (
    <GlassCard variant="soft">
      <PressRow
        accessibilityLabel={joinA11y(name, sum)}
        aria-expanded={hasDays ? isOpen : undefined}
        onPress={hasDays ? () => setOpen(!isOpen) : undefined}
        style={styles.row}
      >
        <Words title={name} sub={sum} />
        {hasDays && <GlassIcon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={GX.label2} />}
      </PressRow>
      {isOpen && (
        <View style={styles.days}>
          {rep.days.map((each) => (
            <BreakLine
              key={`${each.day} ${each.started_at}`}
              label={dayLabel(each.day, lang)}
              value={`${hoursLabel(each, lang)} · ${kmLabel(t, each.km)}`}
            />
          ))}
        </View>
      )}
    </GlassCard>
  );
});

const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: 10, paddingHorizontal: 14 },
  days: { gap: 8, paddingBottom: 14, paddingHorizontal: 14 },
});
