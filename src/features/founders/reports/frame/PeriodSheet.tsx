/*
 * Lets a founder choose the time a report covers and, where the report supports it, switch the
 * comparison on. PeriodSheet supplies the sheet and its title, and Choice inside it holds the
 * state. Rule and month chips go through `choose` and apply at once, while the two range fields
 * open a DateGrid whose day comes back through `pick`. Picked days wait in `typed`, laid over the
 * applied `value`, until both ends form a range that checkRange accepts. The applied period itself
 * is owned by the caller.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';
import { DateGrid } from '@/ui/form/DateGrid';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { shortDate } from '../../copy/dates';
import { type FoundersPeriod, type PeriodRule, periodRuleCopy } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Chips } from '../../kit/Chips';
import { FieldLabel } from '../../kit/FieldLabel';
import { SwitchRow } from '../../kit/SwitchRow';
import { FilterLine } from './FilterLine';
import {
  checkRange,
  CUSTOM_MIN,
  type DayRange,
  monthGrid,
  monthOf,
  type PeriodSupport,
  type RangeProblem,
  ruleRange,
} from './periods';

interface Props {
  visible: boolean;
  support: PeriodSupport;
  /**
   * With null no chip is marked, and both range fields ask for a day.
   */
  value: FoundersPeriod | null;
  compare: boolean;
  /** The sheet stays open, so that the comparison can be chosen too. */
  onApply: (period: FoundersPeriod) => void;
  onCompare: (compare: boolean) => void;
  onClose: () => void;
}

/** Which time a report covers: a rule, a month, or any two days. */
export function PeriodSheet({ visible, onClose, ...choice }: Props) {
  const { t } = useBoardCopy();
  const title = t('founders.period_sheet');
  return (
    <PulseSheet scroll visible={visible} accessibilityLabel={title} onClose={onClose}>
      <Choice {...choice} title={title} />
    </PulseSheet>
  );
}

function Choice({
  title,
  support,
  value,
  compare,
  onApply,
  onCompare,
}: Omit<Props, 'visible' | 'onClose'> & { title: string }) {
  const { t, lang, r } = useBoardCopy();
  // The end of the range whose day is being picked; null while the list of choices is on show.
  const [picking, setPicking] = useState<keyof DayRange | null>(null);
  // Kept apart from `value`, so that a refused range stays visible beside its error without being
  // applied.
  const [typed, setTyped] = useState<Partial<DayRange>>({});
  const today = baghdadDay(clock.now());
  const { rules, quick, custom } = support;
  const rule = value && 'rule' in value ? value.rule : null;
  const months = custom ? monthGrid(today, lang) : [];
  // Judges the picked days alone: a period that came in through `value` raises no error here.
  const problem = problemOf(typed, today);
  // until a day is picked, the fields show what the report covers
  const shown = { ...rangeOf(value, today), ...typed };

  function pick(day: string): void {
    // Starts from what the fields show, so changing one end keeps the other: with 1 to 14 May
    // applied, picking 5 May as `from` gives 5 to 14 May.
    const next = { ...shown, ...(picking && { [picking]: day }) };
    setPicking(null);
    setTyped(next);
    // With no period applied, the first day picked is only stored, and the second one completes
    // the range.
    if (next.from && next.to && !problemOf(next, today)) onApply({ from: next.from, to: next.to });
  }
  function choose(period: FoundersPeriod): void {
    // Days left in `typed` would cover the newly chosen period in the range fields.
    setTyped({});
    onApply(period);
  }

  // The grid takes the place of the whole list. This return has to stay below the hooks, which
  // must run on every render.
  if (picking) {
    // The bounds do not relate the two ends, so a `from` later than `to` can be picked; problemOf
    // catches it afterwards.
    const bounds = { today, min: CUSTOM_MIN, max: today };
    return (
      <DateGrid t={t} title={t(`founders.range_${picking}`)} value={shown[picking]} bounds={bounds} onPick={pick} />
    );
  }
  // In the first chips the Set keeps the order of insertion: quick rules lead, and a rule that is
  // in both lists appears once.
  return (
    <SheetBody>
      <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <Chips<PeriodRule>
        options={[...new Set([...quick, ...rules])].map((key) => ({ key, label: r(periodRuleCopy(key)) }))}
        value={rule}
        onChange={(key) => choose({ rule: key })}
      />
      {custom && (
        <>
          <FieldLabel text={t('founders.period_month')} />
          <Chips
            options={months.map(({ ym, label, year }) => ({
              key: ym,
              label: today.startsWith(String(year)) ? label : `${label} ${year}`,
            }))}
            value={monthOf(value, today)}
            onChange={(ym) => {
              // A chip hands back only its key, so the days come from the grid's cell, which ends
              // at today for the current month.
              const month = months.find((cell) => cell.ym === ym);
              if (month) choose({ from: month.from, to: month.to });
            }}
          />
          <FieldLabel text={t('founders.period_custom')} />
          <View style={styles.range}>
            {(['from', 'to'] as const).map((end) => (
              <FilterLine
                key={end}
                label={t(`founders.range_${end}`)}
                value={dayWithYear(lang, shown[end]) ?? t('founders.range_pick')}
                onPress={() => setPicking(end)}
              />
            ))}
          </View>
          {problem && <ErrorLine text={t(`founders.range_${problem}`)} />}
        </>
      )}
      {support.compare && (
        <SwitchRow
          label={t('founders.compare')}
          hint={t('founders.compare_hint')}
          value={compare}
          onChange={onCompare}
        />
      )}
    </SheetBody>
  );
}

function rangeOf(value: FoundersPeriod | null, today: string): Partial<DayRange> {
  if (!value) return {};
  // ruleRange gives null for a rule whose days are not known here, such as "latest"; the fields
  // then stay empty.
  return ('rule' in value ? ruleRange(value.rule, today) : value) ?? {};
}

function problemOf({ from, to }: Partial<DayRange>, today: string): RangeProblem | null {
  // A range with one end missing is unfinished, not wrong.
  const check = from && to ? checkRange(from, to, today) : null;
  return check && !check.ok ? check.problem : null;
}

const dayWithYear = (lang: string, day: string | undefined): string | null =>
  day ? `${shortDate(lang, day) ?? ''} ${day.slice(0, 4)}` : null;

const styles = StyleSheet.create({
  ink: { color: tokens.textColors.primary },
  range: { borderWidth: 1, borderColor: tokens.line.hair, borderRadius: 14, paddingHorizontal: 12 },
});
