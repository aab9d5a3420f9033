import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { SheetBody } from '@/ui/pick/SheetBody';
import { PulseSheet } from '@/ui/pulse/PulseSheet';
import { Chips } from '@/ui/shared/Chips';
import { fieldRings, pickRing } from '@/ui/shared/innerRing';
import { LeaveIcon } from '@/ui/shared/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { recentFridays } from '../leave';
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
export function FridayField({ ctx, label, value, display, today, invalid, onChange }: Props) {
  const { flat } = useFinish();
  const [open, setOpen] = useState(false);
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={joinA11y(label, display)}
        onPress={() => setOpen(true)}
        style={[styles.field, pickRing(RINGS, flat, invalid)]}
      >
        <LeaveIcon name="cal" size={18} color={tokens.textColors.secondary} />
        <Text
          variant="body"
          weight="semibold"
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          style={styles.ink}
        >
          {display || ' '}
        </Text>
      </Pressable>
      <PulseSheet visible={open} accessibilityLabel={label} onClose={() => setOpen(false)}>
        <FridayGrid
          ctx={ctx}
          title={label}
          value={value}
          today={today}
          onPick={(day) => {
            onChange(day);
            setOpen(false);
          }}
        />
      </PulseSheet>
    </View>
  );
}

interface GridProps extends Pick<Props, 'ctx' | 'value' | 'today'> {
  title: string;
  onPick: (day: string) => void;
}

function FridayGrid({ ctx, title, value, today, onPick }: GridProps) {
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

const RINGS = fieldRings({ x: 14, y: 10 });
const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
  },
  ink: { flexShrink: 1, color: tokens.textColors.primary },
});
