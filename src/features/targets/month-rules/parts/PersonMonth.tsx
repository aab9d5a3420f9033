/*
 * Lays out one person's month as a stack: an optional trial pill, the applied rules as full
 * blocks, the others as compact lines, and the calendar. Each part appears only when it has
 * something to show, and the rules keep the order in which they came. The result is a bare
 * fragment, so the spacing between the cards is left to whatever holds it, be it the sheet or the
 * page.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';

import { calendarHeader, calendarRows } from '../model/calendar';
import type { MetricView } from '../model/metricVM';
import type { PersonView } from '../model/personVM';
import { MonthCalendar } from './MonthCalendar';
import { RuleBlock } from './RuleBlock';
import { SafeLine } from './SafeLine';
import { SectionHead } from './SectionHead';

interface Props {
  ctx: ViewContext;
  person: PersonView;
  month: string;
  /**
   * Goes into the calendar rows and also picks the legend's wording: until the month is final, one
   * grey entry stands for days off and days ahead alike.
   */
  final: boolean;
  /** What lies behind a rule's figure; null when nothing may be opened. */
  opens?: (rule: MetricView) => (() => void) | null;
}

/** One person's month, rule by rule, and the calendar of their visits. */
export function PersonMonth({ ctx, person, month, final, opens }: Props) {
  const { t } = ctx;
  // The calendar check searches both lists, so it does not matter which of them holds the
  // no_visit_days rule. A grey tone there, or no such rule, hides the calendar; a green one shows
  // it even when noVisitDates is empty.
  const { applied, safe, trialChip, noVisitDates } = person;
  // by the rule, since somebody without visits to make has no days without them
  const hasVisits = [...applied, ...safe].some(({ key, tone }) => key === 'no_visit_days' && tone !== 'grey');
  // The const assertion keeps each kind a literal, which MonthCalendar's legend type demands; a
  // plain string would not compile. Normal and today days get no entry.
  const legend = [
    { kind: 'novisit', label: t('monthRules.day_no_visit') },
    // both are nearly the same grey
    { kind: 'off', label: t(final ? 'monthRules.day_off' : 'monthRules.day_off_or_ahead') },
  ] as const;
  // A missing opens and one that returns null both end as undefined, and RuleBlock then draws
  // neither chevron nor press area. The lines under the others are never given a handler.
  return (
    <>
      {trialChip && (
        <View style={styles.chip}>
          <Pill pill={{ tone: 'blue', label: trialChip }} />
        </View>
      )}
      {applied.length > 0 && (
        <PulseCard style={styles.card}>
          <SectionHead
            label={t('monthRules.applied')}
            count={formatNumber(applied.length, ctx.lang)}
            tone={person.tone}
          />
          {applied.map((rule, at) => (
            <Fragment key={rule.key}>
              {at > 0 && <Divider inset={0} />}
              <RuleBlock rule={rule} onOpen={opens?.(rule) ?? undefined} openHint={t('monthRules.open_visits')} />
            </Fragment>
          ))}
        </PulseCard>
      )}
      {safe.length > 0 && (
        <PulseCard style={styles.card}>
          <SectionHead label={t('monthRules.others')} />
          {safe.map((rule, at) => (
            <Fragment key={rule.key}>
              {at > 0 && <Divider inset={0} />}
              <SafeLine rule={rule} />
            </Fragment>
          ))}
        </PulseCard>
      )}
      {hasVisits && (
        <PulseCard style={[styles.card, styles.calendar]}>
          <SectionHead label={t('monthRules.calendar')} />
          <MonthCalendar
            header={calendarHeader(ctx)}
            rows={calendarRows(ctx, month, noVisitDates, { final })}
            legend={legend}
          />
        </PulseCard>
      )}
    </>
  );
}

/**
 * Calendar comes after card in the style list, so its bottom padding of 16 replaces the 6. The
 * rule rows need less because they bring vertical padding of their own.
 */
const styles = StyleSheet.create({
  chip: { flexDirection: 'row' },
  card: { paddingTop: 14, paddingBottom: 6, paddingHorizontal: 16 },
  calendar: { gap: 10, paddingBottom: 16 },
});
