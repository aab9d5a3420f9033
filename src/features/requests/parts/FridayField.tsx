/*
 * Lets somebody pick a worked Friday from a short list of recent ones. FridayField gives DateField
 * a custom chooser, and FridayGrid builds its chips from today's day and the week limit, so other
 * days aren't on offer.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { DateField } from '@/ui/form/DateField';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { recentFridays } from '../data/leave';
import { fieldDate } from '../model/leaveFormVM';

interface Props {
  ctx: ViewContext;
  label: string;
  value: string | null;
  /** The same day as the user reads it. */
  display: string | null;
  today: string;
  invalid: boolean;
  onChange: (day: string) => void;
}

/** Who records a worked day off later than this has to ask HR. */
const WEEKS = 8;

/** The Friday on which somebody worked. */
export function FridayField({ ctx, today, ...field }: Props) {
  // The spread carries label, value, display, invalid and onChange to DateField. The grid reports
  // to the pick callback that DateField hands it, not to onChange directly.
  return (
    <View style={styles.line}>
      <DateField
        {...field}
        inline
        choices={(pick) => <FridayGrid ctx={ctx} title={field.label} value={field.value} today={today} onPick={pick} />}
      />
    </View>
  );
}

interface GridProps extends Pick<Props, 'ctx' | 'value' | 'today'> {
  title: string;
  onPick: (day: string) => void;
}

function FridayGrid({ ctx, title, value, today, onPick }: GridProps) {
  // If a day can't be formatted, the chip shows the raw day string rather than an empty label.
  const fridays = recentFridays(today, WEEKS).map((day) => ({
    value: day,
    label: fieldDate(ctx, day) ?? day,
    selected: day === value,
  }));
  return (
    <SheetBody>
      <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <Chips a11yLabel={title} chips={fridays} onSelect={onPick} />
    </SheetBody>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row' }, ink: { color: tokens.textColors.primary } });
