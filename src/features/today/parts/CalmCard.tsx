import { StyleSheet, View } from 'react-native';

import { TodayIcon } from '@/ui/icon/TodayIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  body: string;
  tone?: 'mint';
}

/** Nothing asks for the employee, and that is good news. It stands where the red card would. */
export function CalmCard({ title, body, tone }: Props) {
  const isMint = tone === 'mint';
  return (
    <PulseCard style={[styles.card, isMint && styles.mint]}>
      <View style={styles.sign}>
        <TodayIcon name="check" size={26} color={textColors.onFill} />
      </View>
      <Text
        variant="title"
        accessibilityRole="header"
        style={[styles.words, { color: isMint ? ink : textColors.primary }]}
      >
        {title}
      </Text>
      <Text variant="para" style={[styles.words, { color: isMint ? ink : textColors.secondary }]}>
        {body}
      </Text>
    </PulseCard>
  );
}

const { textColors, surfaces } = tokens;
const { fill, ink } = tokens.status.success;
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 2, paddingVertical: 24, paddingHorizontal: 22, borderRadius: 28 },
  mint: { backgroundColor: fill },
  sign: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 12,
    borderRadius: 26,
    backgroundColor: surfaces.success,
    boxShadow: '0 0 0 6px rgba(30,122,80,0.12)',
  },
  words: { textAlign: 'center' },
});
