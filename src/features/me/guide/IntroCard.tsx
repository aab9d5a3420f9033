import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string | null;
  body: string | null;
  watched: number;
  total: number;
}

const { primary, secondary, tertiary } = tokens.textColors;

/** What the guide is for, and how far the user has come with it. */
export function IntroCard({ title, body, watched, total }: Props) {
  const share = total > 0 ? Math.round((watched / total) * 100) : 0;
  return (
    <PulseCard style={styles.card}>
      <View style={styles.head}>
        <View style={styles.tile}>
          <LeaveIcon name="play" size={22} color={tokens.brand.red} />
        </View>
        <View style={{ flex: 1 }}>
          {title && (
            <Text variant="body" weight="bold" style={{ color: primary }}>
              {title}
            </Text>
          )}
          {body && (
            <Text variant="meta" style={{ color: secondary }}>
              {body}
            </Text>
          )}
        </View>
      </View>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={`${watched} / ${total}`}
        aria-valuenow={Math.round(share)}
        style={styles.progress}
      >
        <View style={styles.track}>
          <View style={[styles.fill, { width: `${share}%` }]} />
        </View>
        <Text variant="caption" weight="semibold" style={{ color: tertiary }}>
          {`${watched}/${total}`}
        </Text>
      </View>
    </PulseCard>
  );
}

const row = { flexDirection: 'row', alignItems: 'center' } as const;
const styles = StyleSheet.create({
  card: { gap: 6, padding: 16 },
  head: { ...row, gap: 12 },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 12,
    backgroundColor: 'rgba(227,6,19,0.10)',
  },
  progress: { ...row, gap: 10, marginTop: 8 },
  track: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: tokens.surfaces.sunken },
  fill: { height: 6, borderRadius: 3, backgroundColor: tokens.brand.red },
});
