/*
 * Shows the month's figure with its unit, a pace pill, a progress track and a caption, all from a
 * finished view model. The track depends on fill being null or not, so a fill of 0 still draws an
 * empty one. The caption puts line and scope on separate lines and drops whichever is empty.
 * Without onOpen the chevron is left out too.
 */
import { StyleSheet, View } from 'react-native';

import type { MyTargetsCard } from '@/features/targets/overview';
import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { PacePill } from '@/ui/read/cells/PacePill';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** This month's pieces against the target. Its title stands above the card. */
export const MyTargets = ({ vm, onOpen }: { vm: MyTargetsCard; onOpen?: () => void }) => (
  <PulseCard>
    <PressRow accessibilityLabel={vm.a11y} onPress={onOpen} style={styles.card}>
      <View style={styles.body}>
        <Text variant="meta" style={styles.quiet}>
          {vm.sub}
        </Text>
        <View style={styles.line}>
          <Figure size={32} color={tokens.textColors.primary}>
            {vm.figure}
          </Figure>
          <Text variant="meta" style={[styles.quiet, styles.grow]}>
            {vm.unit}
          </Text>
          {vm.pct && <PacePill {...vm.pct} />}
        </View>
        {vm.fill !== null && <ProgressTrack fill={vm.fill} marker={vm.marker} />}
        <Text variant="caption" style={styles.quiet}>
          {[vm.line, vm.scope].filter(Boolean).join('\n')}
        </Text>
      </View>
      {onOpen && <Chevron />}
    </PressRow>
  </PulseCard>
);

/**
 * The body takes the width that the chevron leaves. In the figure line the unit grows, which
 * pushes the pill to the far end.
 */
const styles = StyleSheet.create({
  card: { padding: 16 },
  body: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  grow: { flex: 1 },
  quiet: { color: tokens.textColors.secondary },
});
