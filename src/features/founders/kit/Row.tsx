/*
 * Draws one line of a list: something at the start, a title with an optional second line, and
 * something at the end. The same content goes into a plain view or a pressable one, depending on
 * whether there is a handler. Dividers are not drawn here; the list around it adds them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  lead?: ReactNode;
  title: string;
  sub?: string | null;
  end?: ReactNode;
  onPress?: () => void;
  /** The opener of the row's menu. */
  onLongPress?: () => void;
  /**
   * Without it, the title and `sub` are joined. `lead` and `end` are not part of that, so a row
   * whose end carries a figure needs its own label to have it spoken.
   */
  accessibilityLabel?: string;
  background?: string;
}

/**
 * Milliseconds that a press has to last to count as held; one let go after 200 is still a tap.
 */
const HOLD_MS = 350;

export function Row({ lead, title, sub, end, onPress, onLongPress, accessibilityLabel, background }: Props) {
  const content = (
    <>
      {lead}
      <View style={styles.words}>
        <Text variant="label" style={styles.title}>
          {title}
        </Text>
        {sub ? (
          <Text variant="caption" weight="regular" style={styles.sub}>
            {sub}
          </Text>
        ) : null}
      </View>
      {end}
    </>
  );
  const style = [styles.row, background ? { backgroundColor: background } : null];
  // Either handler is enough to make the row pressable. With neither it stays a plain view, which
  // does not dim or pose as a button.
  if (!onPress && !onLongPress) return <View style={style}>{content}</View>;
  return (
    <Press
      accessibilityLabel={accessibilityLabel ?? joinA11y(title, sub)}
      dim={0.8}
      delayLongPress={HOLD_MS}
      onPress={onPress}
      onLongPress={onLongPress}
      style={style}
    >
      {content}
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    minHeight: 54,
    paddingVertical: 10,
    paddingHorizontal: 14,
    // a browser would select the words that are held
    userSelect: 'none',
  },
  words: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontSize: 13.5, color: tokens.textColors.primary },
  sub: { color: tokens.textColors.secondary },
});
