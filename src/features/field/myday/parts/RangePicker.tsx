/*
 * Lets the user choose the period of the visit list. The parent holds the kind and the range, and
 * each change goes out through `onChange`; the one thing kept here is whether the month sheet is
 * open. A day or a month can be stepped with arrows, a month also picked from a sheet, and custom
 * shows two date fields. New ranges are built by the helpers of `visitRanges`, which stop at
 * today.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { mirrorChevron } from '@/core/format/direction';
import { monthYear } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { DateField } from '@/ui/form/DateField';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { OptionSheet } from '@/ui/sheet/OptionSheet';
import { Text } from '@/ui/text/Text';

import { localDateStr, localMidnight } from '../../base/localDays';
import { look } from '../../kit/look';
import { TabBar } from '../../kit/TabBar';
import {
  clampRange,
  dateOfDay,
  type DateRange,
  dayLabel,
  dayRange,
  goalPeriod,
  localDayText,
  MAX_RANGE_DAYS,
  monthRange,
  periodRange,
  PICK_MONTHS,
} from '../model/visitRanges';

/**
 * In the order of the tabs. The week has no controls of its own below them.
 */
const KINDS = ['today', 'week', 'month', 'custom'] as const;

export interface RangeChoice {
  readonly kind: (typeof KINDS)[number];
  /** Null for the default range of that kind, which moves on with the calendar. */
  readonly range: DateRange | null;
}

interface Props {
  ctx: ViewContext;
  kind: RangeChoice['kind'];
  range: DateRange;
  onChange: (choice: RangeChoice) => void;
}

/** A day, the last seven, a month, or any two days. */
export function RangePicker({ ctx, kind, range, onChange }: Props) {
  const { t, lang } = ctx;
  // Cut to midnight, because it is compared with the ends of ranges, which are midnights too.
  const today = localMidnight(new Date(ctx.now));
  const [isPickingMonth, pickMonth] = useState(false);
  const set = (next: DateRange) => onChange({ kind, range: next });
  // Newest first, so the position of a month is also the number of months back that `monthRange`
  // takes.
  const months = Array.from({ length: PICK_MONTHS }, (_, back) => goalPeriod(monthRange(back, today).from));
  // It is -1 when the range starts before the listed months, as an old day or custom range may;
  // only the month kind steps from it.
  const back = months.indexOf(goalPeriod(range.from));
  // Days count forward but `back` counts into the past, hence the minus: from 2 months back, a
  // step of -1 leads to 3.
  const step = (by: number) => set(kind === 'today' ? dayRange(range.from, today, by) : monthRange(back - by, today));

  const end = (which: 'from' | 'to') => (
    <DateField
      label={t(`myVisits.${which}`)}
      value={localDateStr(range[which])}
      display={localDayText(range[which], lang)}
      maximumDate={`${localDateStr(today)}T12:00:00Z`}
      onChange={(day) => {
        // If the range ends on 1 March and 20 August is picked as its start, the ends swap and
        // 'to' counts as moved. The limit of 93 days then shortens the other side, giving 20 May
        // to 20 August.
        const [from, to] = which === 'from' ? [dateOfDay(day), range.to] : [range.from, dateOfDay(day)];
        // picked beyond the other end, the day becomes that end, and must stay all the same
        const moved = from <= to ? which : which === 'from' ? 'to' : 'from';
        set(clampRange(from, to, moved, today));
      }}
    />
  );
  return (
    <>
      <TabBar
        tabs={KINDS.map((each) => [each, t(`myVisits.range_${each}`)] as const)}
        value={kind}
        onChange={(next) => onChange({ kind: next, range: next === 'custom' ? periodRange(next, today, range) : null })}
      />
      {(kind === 'today' || kind === 'month') && (
        <View style={look.line}>
          <DayArrow
            back
            label={t('myVisits.earlier')}
            disabled={kind === 'month' && back === PICK_MONTHS - 1}
            onPress={() => step(-1)}
          />
          {kind === 'today' ? (
            <Text variant="label" weight="bold" style={[look.grow, styles.centred]}>
              {dayLabel(localDateStr(range.from), lang)}
            </Text>
          ) : (
            <Press dim={0.7} onPress={() => pickMonth(true)} style={[look.line, styles.month]}>
              <Text variant="label" weight="bold" style={look.ink}>
                {monthYear(ctx, goalPeriod(range.from))}
              </Text>
              <GlassIcon name="chevron-down" size={14} color={GX.label2} />
            </Press>
          )}
          <DayArrow label={t('myVisits.later')} disabled={range.to >= today} onPress={() => step(1)} />
        </View>
      )}
      {kind === 'custom' && (
        <>
          <View style={look.line}>
            {end('from')}
            {end('to')}
          </View>
          <Text variant="caption" style={look.soft}>
            {t('myVisits.longest', { days: MAX_RANGE_DAYS })}
          </Text>
        </>
      )}
      <OptionSheet
        visible={isPickingMonth}
        title={t('myVisits.range_month')}
        options={months.map((key, at) => ({
          key,
          label: monthYear(ctx, key) ?? key,
          count: null,
          selected: at === back,
        }))}
        onChoose={(key) => {
          // The keys are those of `months`, so the position is found and gives the months back.
          set(monthRange(months.indexOf(key), today));
          pickMonth(false);
        }}
        onClose={() => pickMonth(false)}
      />
    </>
  );
}

/**
 * `disabled` and `onPress` pass straight to `Press`, and `disabled` also fades the arrow.
 */
function DayArrow({
  back = false,
  label,
  ...press
}: {
  back?: boolean;
  label: string;
  disabled: boolean;
  onPress: () => void;
}) {
  return (
    <Press
      {...press}
      accessibilityLabel={label}
      hitSlop={6}
      dim={0.7}
      style={[styles.arrow, press.disabled && styles.off]}
    >
      <GlassIcon
        name={back === mirrorChevron(true, false) ? 'chevron-back' : 'chevron-forward'}
        size={19}
        color={GX.label}
      />
    </Press>
  );
}

/**
 * `off` only fades an arrow; the press itself is stopped by `disabled`.
 */
const styles = StyleSheet.create({
  centred: { textAlign: 'center', color: GX.label },
  month: { flex: 1, justifyContent: 'center', minHeight: 42 },
  arrow: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 42,
    height: 42,
    borderRadius: 14,
    backgroundColor: GX.glassDeep,
  },
  off: { opacity: 0.35 },
});
