/*
 * Draws a pressable line with a calendar icon, a label and an onward glyph, and leaves the
 * navigation to the caller's onPress.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

const ink = tokens.textColors.blueInk;

/** Leads to the form of a worked day off. */
export function DayOffLink({ label, onPress }: { label: string; onPress: () => void }) {
  // Passing the function lets React call it on mount and keep the glyph afterwards.
  const [onward] = useState(onwardGlyph);
  return (
    <Pressable accessibilityRole="link" accessibilityLabel={label} hitSlop={6} onPress={onPress} style={link}>
      <LeaveIcon name="cal" size={18} color={ink} />
      <View style={styles.words}>
        <Text variant="label" style={styles.label}>
          {label}
        </Text>
      </View>
      <LeaveIcon name={onward} size={16} color={ink} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, marginTop: 10 },
  words: { flexShrink: 1 },
  label: { color: ink },
});
/**
 * Reads styles while the module loads, so it has to come after them; the component needs it only
 * on render.
 */
const link = pressDim(0.6, styles.link);
