import { StyleSheet, View } from 'react-native';

import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import type { ReadinessKey } from '../day/readiness';
import { BarButton } from './BarButton';

const FIXES: Readonly<Record<ReadinessKey, { icon: GlassIconName; label: TextKey }>> = {
  location_on: { icon: 'location-outline', label: 'workDay.fix.location_on' },
  location_allowed: { icon: 'location-outline', label: 'workDay.fix.allow' },
  location_precise: { icon: 'navigate-outline', label: 'workDay.fix.settings' },
  camera: { icon: 'camera-outline', label: 'workDay.fix.allow' },
};

/** What keeps the day from starting, each with its way out. */
export function UnmetChecks({ unmet, onFix }: { unmet: readonly ReadinessKey[]; onFix: (key: ReadinessKey) => void }) {
  const t = useT();
  return (
    <View accessibilityRole="alert" style={styles.list}>
      <Text variant="body" weight="semibold" style={styles.ink}>
        {t('workDay.ready.title')}
      </Text>
      {unmet.map((key) => {
        const [problem, label] = [t(`workDay.ready.${key}`), t(FIXES[key].label)];
        return (
          <View key={key} style={styles.row}>
            <GlassIcon name={FIXES[key].icon} size={18} color={GX.tint.amber.fg} />
            <Text variant="body" style={[styles.ink, styles.problem]}>
              {problem}
            </Text>
            <BarButton label={label} accessibilityLabel={`${problem}: ${label}`} onPress={() => onFix(key)} />
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 6, paddingTop: 8, paddingBottom: 4, borderTopWidth: 1, borderTopColor: GX.sep },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  ink: { color: GX.label },
  problem: { flex: 1 },
});
