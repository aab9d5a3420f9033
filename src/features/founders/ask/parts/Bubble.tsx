import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';

/** What a founder has asked. */
export const UserBubble = ({ text, compact = false }: { text: string; compact?: boolean }) => (
  <View style={styles.bubble}>
    <Text variant="body" weight="regular" style={[styles.text, compact && styles.small]}>
      {isolateText(text)}
    </Text>
  </View>
);

const SparkBadge = () => (
  <View {...hidden()} style={styles.badge}>
    <Icon name="spark" size={13} stroke={2} color={textColors.onFill} />
  </View>
);

/** Who answers. */
export function AssistantWho() {
  const t = useT();
  return (
    <View style={styles.who}>
      <SparkBadge />
      <Text variant="caption" weight="bold" style={styles.name}>
        {t('founders.ask_title')}
      </Text>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  bubble: {
    alignSelf: 'flex-end',
    maxWidth: '84%',
    paddingVertical: 9,
    paddingHorizontal: 13,
    borderRadius: 18,
    borderBottomEndRadius: 6,
    backgroundColor: textColors.primary,
  },
  text: { fontSize: 13.5, lineHeight: 19, color: textColors.onFill },
  small: { fontSize: 12.5, lineHeight: 18 },
  who: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 7 },
  badge: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
    backgroundColor: textColors.primary,
  },
  name: { fontSize: 12, color: textColors.secondary },
});
