import { StyleSheet, View } from 'react-native';

import { OfflineClaim } from '@/ui/status/OfflineClaim';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** Says that the phone is offline. */
  banner?: string | null;
  /** How old the data is. */
  stamp?: string | null;
  /** The data is old because a refresh has failed. */
  warn?: boolean;
}

/** What a read screen has to say about the age of its data. Most of the time that is nothing. */
export function OfflineLine({ banner, stamp, warn = false }: Props) {
  if (!banner && !stamp) return null;
  return (
    <View style={styles.block}>
      {banner ? (
        <>
          <OfflineClaim />
          <StatusBanner variant="offline" text={banner} />
        </>
      ) : null}
      {stamp ? (
        <Text variant="caption" accessibilityLiveRegion="polite" style={warn ? styles.warn : styles.quiet}>
          {stamp}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const stamp = { paddingHorizontal: 4 } as const;
const styles = StyleSheet.create({
  block: { gap: 8, marginBottom: 12 },
  warn: { ...stamp, color: textColors.warningInk },
  quiet: { ...stamp, color: textColors.secondary },
});
