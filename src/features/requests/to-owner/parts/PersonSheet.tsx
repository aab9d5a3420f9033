/*
 * Shows what lies behind one member's amount and lets it be changed. The line already at hand
 * fills the sheet first, and the person's own record takes over once it has been read; values that
 * only the record has show a dash or a text until then. Typing goes straight to the caller through
 * the same callbacks that a list line uses. The done button therefore only closes the sheet and
 * has nothing to hand over.
 */
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { IncLine, IncPerson } from '../data/incRecords';
import { dmyText, type RqText, rt } from '../formats';
import { useIncPerson } from '../reads';
import { AmountField } from './AmountField';
import type { AmountEdit } from './MemberLine';

interface Props extends AmountEdit {
  ctx: ViewContext;
  visible: boolean;
  /** Of the request. */
  id: string;
  line: IncLine;
  onClose: () => void;
}

const NONE = '—';
/**
 * Only null and undefined become the dash, which then carries no unit. A value of 0 with a percent
 * unit is still written as 0%.
 */
const known = (value: number | null | undefined, unit = ''): string =>
  value === null || value === undefined ? NONE : fmt(value) + unit;

/**
 * A missing or empty basis gives the plain label. The two known names are matched in any case and
 * lowered to fit their text keys, so "Vendaro" uses basis_vendaro; any other basis is shown as it
 * came.
 */
function salesLabel(t: RqText, person: IncPerson | undefined): string {
  const basis = person?.sales_basis;
  if (!basis) return t('person_sales');
  const named = /^(vendaro|alpha)$/i.test(basis) ? t(`basis_${basis.toLowerCase() as 'vendaro' | 'alpha'}`) : basis;
  return t('person_sales_basis', { basis: named });
}

/** What is behind a member's amount, and the amount itself. */
export function PersonSheet({ ctx, visible, id, line, row, text, onChange, onReset, onClose }: Props) {
  // Points are rounded to two decimals and turned back into a number, which drops trailing zeros:
  // 1.5 becomes 1.50 and is shown as 1.5.
  const t = rt(ctx);
  const { data: person } = useIncPerson(id, line.employee_id);
  // All four come from the same source, so days of the record are never mixed with points of the
  // line. The salary falls back by itself further down, also when the record has null for it.
  const { days_worked: worked, days_in_quarter: days, weight, points } = person ?? line;
  // Whole percent of the quarter worked: 45 of 90 days gives 50, and 60 of 91 gives 66. A quarter
  // of 0 days counts as 100, which avoids dividing by zero.
  const share = days > 0 ? Math.round((100 * worked) / days) : 100;
  // An amount set to 0 counts as edited too, and brings up the struck amount by the rule and the
  // reset button.
  const isEdited = row.edited !== null;
  const name = isolate(line.name);
  return (
    <PulseSheet
      visible={visible}
      accessibilityLabel={line.name}
      onClose={onClose}
      scroll
      persistTaps
      header={
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.name}>
          {name}
        </Text>
      }
      footer={<PulseCta label={t('done')} icon="check" onPress={onClose} />}
    >
      <SheetBody>
        <Text variant="meta" style={styles.quiet}>
          {isolate([line.title, line.code].filter(Boolean).join(' · '))}
        </Text>
        <KV k={t('person_started')} v={dmyText(person?.started_on ?? null) || t('person_not_recorded')} />
        <KV k={t('person_days')} v={`${worked} / ${days}`} />
        <KV k={t('person_visits')} v={known(person?.visits)} />
        <KV k={t('person_kpi')} v={known(person?.kpi, '%')} />
        <KV k={salesLabel(t, person)} v={known(person?.sales)} />
        <KV k={t('person_salary')} v={known(person?.salary ?? line.salary)} />
        <Text variant="caption" style={styles.quiet}>
          {t('person_points', {
            weight: isolate(String(weight)),
            share: isolate(String(share)),
            points: isolate(String(Number(points.toFixed(2)))),
          })}
        </Text>
        <Hair />
        <FieldLabel label={t('inc_amount')} />
        <View style={styles.amount}>
          <AmountField
            text={text}
            edited={isEdited}
            onChange={onChange}
            label={t('inc_amount_of', { name })}
            width={160}
          />
          <Text variant="label" style={isEdited ? styles.changed : styles.byRule}>
            {t(isEdited ? 'inc_changed' : 'inc_by_rule')}
          </Text>
        </View>
        {isEdited ? (
          <>
            <Text variant="caption" style={styles.struck}>
              {fmt(row.rule)}
            </Text>
            <GhostButton label={t('inc_reset')} onPress={onReset} />
          </>
        ) : null}
      </SheetBody>
    </PulseSheet>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  name: { ...rtlText, color: textColors.primary },
  quiet: { ...rtlText, color: textColors.secondary },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  changed: { color: textColors.warningInk },
  byRule: { color: textColors.successInk },
  struck: { color: textColors.tertiary, textDecorationLine: 'line-through' },
});
