import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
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
    <Press
      accessibilityRole="radio"
      accessibilityLabel={joinA11y(title, description)}
      selected={on}
      onPress={onPress}
      dim={0.8}
      style={[styles.card, on && styles.on]}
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
    </Press>
  );
}

const { textColors, surfaces, shadow } = tokens;
const INSET = { x: 14, y: 14 };
const styles = StyleSheet.create({
  card: {
    flex: 1,
    gap: 10,
    ...innerRing(1, tokens.line.hair, INSET),
    borderRadius: 20,
    backgroundColor: surfaces.card,
    boxShadow: shadow.lift1,
  },
  on: innerRing(2, surfaces.trust, INSET),
  words: { gap: 2 },
  title: { color: textColors.primary },
  description: { color: textColors.secondary },
});
