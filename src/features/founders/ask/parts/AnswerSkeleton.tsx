import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useLanguage } from '@/core/lang/useT';
import { Skeleton } from '@/ui/status/Skeleton';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { askText } from '../copy/askText';
import { PillButton } from './PillButton';

interface Props {
  /** What is being done. */
  step: string;
  onStop?: () => void;
}

/** In place of an answer that is being worked on. */
export function AnswerSkeleton({ step, onStop }: Props) {
  const lang = useLanguage();
  return (
    <View style={styles.column}>
      <View accessibilityLiveRegion="polite" style={styles.status}>
        <ActivityIndicator size="small" color={textColors.tertiary} />
        <Text variant="meta" numberOfLines={2} style={styles.step}>
          {step}
        </Text>
        {onStop && <PillButton icon="stop" label={askText('stop', lang)} onPress={onStop} />}
      </View>
      <View {...hidden()} style={styles.column}>
        <Skeleton style={[styles.title, { width: '82%' }]} />
        <Skeleton style={[styles.title, { width: '56%' }]} />
        <View style={styles.tiles}>
          {[0, 1, 2].map((tile) => (
            <View key={tile} style={styles.tile}>
              <Skeleton style={[styles.text, { width: '60%' }]} />
              <Skeleton style={[styles.title, { width: '85%' }]} />
            </View>
          ))}
        </View>
        <Skeleton style={[styles.text, { width: '92%' }]} />
        <Skeleton style={[styles.text, { width: '64%' }]} />
      </View>
    </View>
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  column: { gap: 10 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  step: { flex: 1, color: textColors.secondary },
  title: { height: 18, borderRadius: 7 },
  text: { height: 11, borderRadius: 5 },
  tiles: { flexDirection: 'row', overflow: 'hidden', borderRadius: 16, backgroundColor: surfaces.card },
  tile: { flex: 1, gap: 8, padding: 12 },
});
