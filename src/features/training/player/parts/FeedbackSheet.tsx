import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { FeedbackVM } from '../model/barsVM';
import { DarkButton } from './DarkButton';
import { PlayerIcon } from './PlayerIcon';

interface Props {
  vm: FeedbackVM;
  /** The safe-area inset. */
  bottom: number;
  onContinue: () => void;
}

const { tone, surfaces, textColors, flat, brand } = tokens;

const TONES = {
  ok: { fill: tone.green.bg, head: tone.green.ink, body: tone.green.ink, button: tone.green.fg },
  bad: { fill: tone.red.bg, head: tone.red.ink, body: textColors.primary, button: tone.red.ink },
  neutral: { fill: surfaces.neutralFill, head: textColors.primary, body: textColors.primary, button: flat.charcoal },
} as const;

/** What became of an answer, at the foot of the screen: the question above it still scrolls. */
export function FeedbackSheet({ vm, bottom, onContinue }: Props) {
  const { fill, head, body, button } = TONES[vm.tone];
  return (
    <View
      accessibilityRole="alert"
      aria-live="polite"
      style={[styles.sheet, { backgroundColor: fill, paddingBottom: Math.max(bottom, 12) + 16 }]}
    >
      <View style={styles.head}>
        {vm.tone === 'ok' && <PlayerIcon name="check" size={22} strokeWidth={2.6} color={head} />}
        {vm.tone === 'bad' && <PlayerIcon name="heart" size={22} color={head} />}
        <Text variant="heading" weight="heavy" style={{ flex: 1, color: head }}>
          {vm.title}
        </Text>
        {vm.points && (
          <View style={styles.points}>
            <PlayerIcon name="bolt" size={16} color={brand.amber} fill={brand.amber} />
            <Text variant="label" weight="heavy" style={{ color: textColors.warningInk }}>
              {vm.points}
            </Text>
          </View>
        )}
      </View>
      {vm.body && (
        <Text variant="para" style={{ color: body }}>
          {vm.body}
        </Text>
      )}
      <DarkButton label={vm.button} color={button} onPress={onContinue} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    gap: 12,
    borderTopStartRadius: 28,
    borderTopEndRadius: 28,
    paddingHorizontal: 18,
    paddingTop: 18,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  points: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 14,
    paddingHorizontal: 10,
    paddingVertical: 4,
    backgroundColor: surfaces.card,
  },
});
