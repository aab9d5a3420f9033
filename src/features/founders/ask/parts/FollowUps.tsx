import { ScrollView, StyleSheet } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { useLanguage } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';
import { askText } from '../copy/askText';

interface Props {
  items: readonly string[];
  disabled: boolean;
  onAsk: (question: string) => void;
}

/** What could be asked next. */
export function FollowUps({ items, disabled, onAsk }: Props) {
  const lang = useLanguage();
  if (items.length === 0) return null;
  return (
    <ScrollView
      horizontal
      accessibilityLabel={askText('follow_ups', lang)}
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.chips}
    >
      {items.map((item) => (
        <Press
          key={item}
          accessibilityLabel={item}
          disabled={disabled}
          dim={0.7}
          onPress={() => onAsk(item)}
          style={[styles.chip, disabled && styles.off]}
        >
          <Icon name="spark" size={13} color={textColors.blueInk} />
          <Text variant="caption" numberOfLines={1} style={styles.label}>
            {isolateText(item)}
          </Text>
        </Press>
      ))}
    </ScrollView>
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  scroll: { flexGrow: 0 },
  chips: { gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: 99,
    backgroundColor: surfaces.infoFill,
  },
  off: { opacity: 0.5 },
  label: { color: textColors.blueInk },
});
