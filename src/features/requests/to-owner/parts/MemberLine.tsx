/*
 * Shows a team member with title, days and, depending on the stage, an amount. With an edit, the
 * words become a button that opens the member and the amount is a field. Without one the words are
 * plain, and the amount appears only once it is paid; otherwise none is shown. The component
 * stores nothing: the text comes in through the edit, and typing and resetting go back out through
 * its callbacks.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import type { ViewContext } from '@/core/format/viewContext';
import { Chevron } from '@/ui/list/Chevron';
import { fmt } from '@/ui/looks/collect/collectText';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { IncLine } from '../data/incRecords';
import { rt } from '../formats';
import { type AmountRow, partialQuarter } from '../model/incentive';
import { AmountField } from './AmountField';

/** The owner's hand on one member's amount. */
export interface AmountEdit {
  /**
   * Carries the amount by the rule and the edited one. An edited amount of null means that the
   * rule applies; 0 is an edit like any other, since the checks are against null.
   */
  readonly row: AmountRow;
  /**
   * What stands in the field, kept apart from the numbers of the row.
   */
  readonly text: string;
  readonly onChange: (text: string) => void;
  /** Back to the amount by the rule. */
  readonly onReset: () => void;
}

interface Props {
  ctx: ViewContext;
  line: IncLine;
  /** While the owner decides. */
  edit: AmountEdit | null;
  /** Before that the line's amount is a proposal, which nobody should count on. */
  isPaid: boolean;
  onOpen: () => void;
}

/** A member of the team with his share. */
export function MemberLine({ ctx, line, edit, isPaid, onOpen }: Props) {
  const t = rt(ctx);
  const name = isolate(line.name);
  const days = { days: isolate(String(line.days_worked)), of: isolate(String(line.days_in_quarter)) };
  // The days are named only for a partial quarter. Empty parts are filtered out before joining, so
  // no stray dot remains: a title with 45 of 90 days gives both parts, a full quarter the title
  // alone, and a missing title just the days.
  const caption = [line.title, partialQuarter(line) ? t('days_of', days) : ''].filter(Boolean).join(' · ');
  // Shared by the button and the plain view, so a line looks the same in both. The chevron comes
  // only with an edit, because only then does a tap open something.
  const words = (
    <>
      <View style={styles.who}>
        <Text variant="body" weight="semibold" style={styles.name}>
          {name}
        </Text>
        {edit ? <Chevron /> : null}
      </View>
      <Text variant="caption" style={styles.quiet}>
        {caption}
      </Text>
    </>
  );
  return (
    <View style={styles.line}>
      {edit ? (
        <Pressable accessibilityRole="button" onPress={onOpen} style={OPENS}>
          {words}
        </Pressable>
      ) : (
        <View accessible accessibilityRole="text" style={styles.words}>
          {words}
        </View>
      )}
      {edit ? (
        <View style={styles.amount}>
          <AmountField
            text={edit.text}
            edited={edit.row.edited !== null}
            onChange={edit.onChange}
            label={t('inc_amount_of', { name })}
          />
          {edit.row.edited === null ? null : (
            <View style={styles.rule}>
              <Text variant="caption" style={styles.struck}>
                {fmt(edit.row.rule)}
              </Text>
              <Pressable accessibilityRole="button" hitSlop={8} onPress={edit.onReset}>
                <Text variant="caption" weight="semibold" style={styles.link}>
                  {t('inc_reset')}
                </Text>
              </Pressable>
            </View>
          )}
        </View>
      ) : null}
      {isPaid ? (
        <Text variant="body" weight="semibold" style={styles.name}>
          {isolate(fmt(line.amount))}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 6 },
  words: { flex: 1 },
  who: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  name: { flexShrink: 1, color: textColors.primary },
  quiet: { ...rtlText, color: textColors.secondary },
  amount: { alignItems: 'flex-end', gap: 4 },
  rule: { flexDirection: 'row', gap: 8 },
  struck: { color: textColors.tertiary, textDecorationLine: 'line-through' },
  link: { color: textColors.redInk },
});
/**
 * Has to follow the styles, which it reads as the module loads. It passes on the flex of the
 * words, so the button fills the line just as the plain view does.
 */
const OPENS = pressDim(0.6, styles.words);
