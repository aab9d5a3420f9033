import { Pressable, StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

interface Props {
  icon: IconName;
  tone: TileTone;
  title: string;
  description: string;
  on: boolean;
  onPress: () => void;
}

/** One of two cards to choose from. */
export function Choice({ icon, tone, title, description, on, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={`${title}, ${description}`}
      aria-checked={on}
      onPress={onPress}
      style={pressDim(0.8, [styles.card, on && styles.on])}
    >
      <Tile tone={tone} icon={icon} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        <Text variant="caption" weight="regular" style={styles.description}>
          {description}
        </Text>
      </View>
    </Pressable>
  );
}

const { textColors, surfaces, shadow } = tokens;
const styles = StyleSheet.create({
  card: {
    flex: 1,
    gap: 10,
    padding: 14,
    borderRadius: 20,
    backgroundColor: surfaces.card,
    boxShadow: `${shadow.rim}, ${shadow.lift1}`,
  },
  on: { boxShadow: `inset 0 0 0 2px ${surfaces.trust}, ${shadow.lift1}` },
  words: { gap: 2 },
  title: { color: textColors.primary },
  description: { color: textColors.secondary },
});
