import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface TierModel {
  /** "done" and "waiting"; with any other the step is under way. */
  readonly state: string;
  readonly title: string;
  readonly meta?: string | null;
  readonly a11y?: string | null;
  /** From 0 to 1. */
  readonly progress: number | null;
}

const { status, brand, tint, textColors } = tokens;
const LOOKS: Readonly<Record<string, { fill: string; ink: string; icon: IconName }>> = {
  done: { ...status.success, icon: 'check' },
  waiting: { ...status.neutral, icon: 'clock' },
};

/** One step of something that goes on by itself. */
export function TierRow({ vm: { state, title, meta, a11y, progress } }: { vm: TierModel }) {
  const look = LOOKS[state];
  const { fill, ink } = look ?? status.info;
  return (
    <PressRow accessibilityLabel={joinA11y(a11y, meta)} style={styles.row}>
      <View style={[styles.badge, { backgroundColor: fill }]}>
        {look ? (
          <LeaveIcon name={look.icon} size={16} color={ink} strokeWidth={2.2} />
        ) : (
          <ActivityIndicator size="small" color={ink} />
        )}
      </View>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        {meta ? (
          <Text variant="meta" style={styles.meta}>
            {meta}
          </Text>
        ) : null}
        {progress === null ? null : (
          <View style={styles.track}>
            <View style={[styles.bar, { width: `${Math.round(progress * 100)}%` }]} />
          </View>
        )}
      </View>
    </PressRow>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  badge: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1, minWidth: 0 },
  title: { color: textColors.primary },
  meta: { color: textColors.secondary },
  track: { height: 6, borderRadius: 3, marginTop: 8, overflow: 'hidden', backgroundColor: tint.track },
  bar: { height: 6, borderRadius: 3, backgroundColor: brand.trust },
});
