/*
 * Draws a name with a close icon as a single button, so a press anywhere on it calls `onPress`.
 * The caller does the removing and supplies the spoken label.
 */
import { StyleSheet } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';

/** Something chosen. A press takes it off. */
export const PickedChip = ({ name, says, onPress }: { name: string; says: string; onPress: () => void }) => (
  <Press accessibilityLabel={says} dim={0.6} hitSlop={4} onPress={onPress} style={[look.line, styles.chip]}>
    <Text variant="meta" weight="semibold" numberOfLines={1} style={styles.name}>
      {isolate(name || '—')}
    </Text>
    <GlassIcon name="close" size={14} color={TONES.blue.fg} />
  </Press>
);

/**
 * The name shrinks and the chip stops at full width, so a long name is cut short instead of
 * pushing out the icon.
 */
const styles = StyleSheet.create({
  chip: { maxWidth: '100%', minHeight: 34, paddingHorizontal: 12, borderRadius: 17, backgroundColor: TONES.blue.bg },
  name: { flexShrink: 1, color: TONES.blue.fg },
});
