import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface FootLink {
  /** Neither is drawn without the other. */
  link?: string | null;
  onLink?: () => void;
}

/** The last line of a card of figures: how it stands, and the way to more. */
export function CardFoot({ text, link, onLink }: FootLink & { text?: string | null }) {
  const isLinked = Boolean(link && onLink);
  if (!text && !isLinked) return null;
  return (
    <View style={styles.foot}>
      <Text variant="meta" style={styles.text}>
        {text}
      </Text>
      {isLinked && (
        <Press accessibilityRole="link" accessibilityLabel={link ?? ''} hitSlop={10} dim={0.6} onPress={onLink}>
          <Text variant="label" style={styles.link}>
            {link}
          </Text>
        </Press>
      )}
    </View>
  );
}

const { textColors, line } = tokens;
const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 14,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: line.hair,
  },
  text: { flex: 1, color: textColors.secondary },
  link: { color: textColors.redInk },
});
