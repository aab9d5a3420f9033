import { StyleSheet, View } from 'react-native';

import { useIsOnline } from '@/core/sync/syncStore';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { lostWords } from '@/ui/status/lostWords';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  body?: string | null;
  /** The button's label. Without one there is no button. */
  retry?: string | null;
  onRetry?: () => void;
}

/** One section of a screen could not be read; the others are there. */
export function SectionError({ title, body, retry, onRetry }: Props) {
  return (
    <PulseCard style={styles.card}>
      <View style={styles.head}>
        <Tile tone="stone" icon={lostWords(useIsOnline()).icon} />
        <View style={styles.texts}>
          <Text variant="label" weight="semibold" style={styles.title}>
            {title}
          </Text>
          {body ? (
            <Text variant="caption" style={styles.body}>
              {body}
            </Text>
          ) : null}
        </View>
      </View>
      {retry && onRetry ? <GhostButton label={retry} icon="refresh" onPress={onRetry} /> : null}
    </PulseCard>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
  title: { color: textColors.primary },
  body: { color: textColors.secondary },
});
