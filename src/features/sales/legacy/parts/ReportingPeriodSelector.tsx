/*
 * Lets the user move a reporting period with two arrows or pick it from a sheet. The parent owns
 * the chosen value and learns of a change only through onChange; the sheet's open state is the one
 * thing kept here. Both ways of choosing use shiftPeriod, in single months or in twelves, and
 * measure against the current period taken from ctx.now.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { baghdadDay } from '@/core/format/days';
import { mirrorChevron } from '@/core/format/direction';
import { monthOf, monthYear } from '@/core/format/figures';
import { currentPeriod, dayParts, shiftPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { Press } from '@/ui/button/Press';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { OptionSheet } from '@/ui/sheet/OptionSheet';
import { joinA11y } from '@/ui/text/joinA11y';

import { pickText, Words } from './legacyLook';

interface Props {
  ctx: ViewContext;
  /** A month, as 2026-03. */
  value: string;
  /**
   * Receives a month key in year mode too, where only its first four characters are shown.
   */
  onChange: (period: string) => void;
  mode?: 'month' | 'year';
}

/**
 * Length of the sheet's list, counting the current period: 24 months back to 23 months ago, or 3
 * years.
 */
const OFFERED = { month: 24, year: 3 } as const;

/** Steps by months or years, never into the future; its middle opens the list of them. */
export function ReportingPeriodSelector({ ctx, value, onChange, mode = 'month' }: Props) {
  const [isOpen, setOpen] = useState(false);
  const [tt, current, step] = [pickText(ctx), currentPeriod(ctx.now), mode === 'year' ? 12 : 1];
  // Also used to find the selected option below, so two keys with the same name count as the same
  // choice.
  const nameOf = (period: string) =>
    mode === 'year' ? `${tt('Full year', 'كامل عام')} ${period.slice(0, 4)}` : (monthYear(ctx, period) ?? period);
  const today = baghdadDay(ctx.now);
  // Only the running month is partial, so only it names the day its figures reach.
  const ofMonth =
    value === current
      ? tt(
          `Month to date · through ${monthOf(ctx, current)} ${dayParts(today)?.day}`,
          `الشهر حتى تاريخه · حتى ${dayMonth(ctx, today)}`,
        )
      : tt('Closed month', 'شهر مُغلق');
  const caption = mode === 'year' ? tt('Full year', 'السنة كاملة') : ofMonth;
  // A negative step goes back, a positive one forward. Period keys are zero-padded, year first, so
  // comparing them as text follows the calendar: with 2026-03 current, 2026-04 is greater and its
  // arrow is dimmed and disabled.
  function stepper(by: number, label: string) {
    const next = shiftPeriod(value, by);
    return (
      <Press
        accessibilityLabel={label}
        hitSlop={8}
        disabled={next > current}
        onPress={() => onChange(next)}
        style={[styles.step, next > current && styles.off]}
      >
        <GlassIcon
          name={
            by < 0 ? mirrorChevron('chevron-back', 'chevron-forward') : mirrorChevron('chevron-forward', 'chevron-back')
          }
          size={20}
          color={GX.label}
        />
      </Press>
    );
  }
  // Newest first. In year mode with 2026-03 current this yields 2026-03, 2025-03 and 2024-03. A
  // value of 2025-07 still marks the second entry as selected, because names are compared and both
  // read as 2025.
  const offered = Array.from({ length: OFFERED[mode] }, (_, at) => shiftPeriod(current, -at * step));
  return (
    <GlassCard variant="soft" style={styles.card}>
      {stepper(-step, tt('Earlier', 'السابق'))}
      <Press accessibilityLabel={joinA11y(nameOf(value), caption)} onPress={() => setOpen(true)} style={styles.middle}>
        <Words bold ink="plain" text={nameOf(value)} />
        <Words text={caption} />
      </Press>
      {stepper(step, tt('Later', 'التالي'))}
      <OptionSheet
        visible={isOpen}
        title={ctx.t('sales.period')}
        options={offered.map((key) => ({
          key,
          label: nameOf(key),
          count: null,
          selected: nameOf(key) === nameOf(value),
        }))}
        onClose={() => setOpen(false)}
        onChoose={(period) => {
          setOpen(false);
          onChange(period);
        }}
      />
    </GlassCard>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', padding: 4 },
  step: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  off: { opacity: 0.3 },
  middle: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
