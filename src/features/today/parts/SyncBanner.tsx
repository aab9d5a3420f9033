import { StyleSheet, View } from 'react-native';

import type { SyncBanner as SyncBannerVM } from '@/core/sync/statusLines';
import { Track } from '@/ui/chart/Track';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { fill, ink } = tokens.status.info;

/** Says that the phone is sending or fetching, which goes on by itself. */
export function SyncBanner({ vm: { text, progress } }: { vm: SyncBannerVM }) {
  return (
    <View role="status" accessibilityLiveRegion="polite" style={styles.box}>
      <View style={styles.line}>
        <TodayIcon name="refresh" size={18} color={ink} />
        <Text variant="label" style={styles.text}>
          {text}
        </Text>
      </View>
      {progress !== null && <Track height={4} fill={Math.round(100 * progress)} color={tokens.brand.trust} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: fill,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1, color: ink },
});
