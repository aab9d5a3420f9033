import { Pressable, StyleSheet, View } from 'react-native';

import type { FreshnessLine, SyncBanner as SyncBannerVM } from '@/core/sync/statusLines';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { OfflineClaim } from '@/ui/status/OfflineClaim';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { SyncBanner } from './SyncBanner';

interface Props {
  banner: SyncBannerVM | null;
  freshness: FreshnessLine | null;
  onRetry?: () => void;
  onBannerLink?: () => void;
}

/** How the phone stands with the servers, and how old the page is. Nothing at all when all is well. */
export function StatusRow({ banner, freshness, onRetry, onBannerLink }: Props) {
  if (!banner && !freshness) return null;
  return (
    <View style={styles.block}>
      {banner && <Banner vm={banner} onLink={onBannerLink} />}
      {freshness && <FreshnessStamp vm={freshness} onRetry={onRetry} />}
    </View>
  );
}

function Banner({ vm, onLink }: { vm: SyncBannerVM; onLink?: () => void }) {
  if (vm.variant === 'sync') return <SyncBanner vm={vm} />;
  if (vm.variant === 'offline') {
    return (
      <View role="status">
        <StatusBanner variant="offline" text={vm.text} />
        <OfflineClaim />
      </View>
    );
  }
  return (
    <StatusBanner variant="attention" text={vm.text}>
      {vm.link && onLink && (
        <Pressable accessibilityRole="link" accessibilityLabel={vm.link} hitSlop={8} onPress={onLink} style={link}>
          <Text variant="label" style={styles.link}>
            {vm.link}
          </Text>
        </Pressable>
      )}
    </StatusBanner>
  );
}

function FreshnessStamp({ vm: { kind, text, retry }, onRetry }: { vm: FreshnessLine; onRetry?: () => void }) {
  const color = kind === 'warn' ? tokens.textColors.warningInk : tokens.textColors.secondary;
  return (
    <View style={styles.stamp}>
      <TodayIcon name={kind === 'warn' ? 'alert' : 'clock'} size={15} color={color} />
      <Text variant="caption" style={[styles.text, { color }]}>
        {text}
      </Text>
      {retry && onRetry && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={retry}
          hitSlop={10}
          onPress={onRetry}
          style={retryLink}
        >
          <Text variant="caption" weight="semibold" style={styles.link}>
            {retry}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const link = pressDim(0.6, { alignSelf: 'flex-start' });
const retryLink = pressDim(0.6, null);
const styles = StyleSheet.create({
  block: { gap: 8, marginTop: 16 },
  stamp: { flexDirection: 'row', alignItems: 'center', gap: 7, minHeight: 24, paddingHorizontal: 6 },
  text: { flex: 1 },
  link: { color: tokens.textColors.redInk },
});
