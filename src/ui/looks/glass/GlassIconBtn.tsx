import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';

import { Frost } from './Frost';
import type { GlassIconName } from './glassGlyphs';
import { GlassIcon } from './GlassIcon';
import { GX } from './gx';
import { pressFeedback } from './pressFeedback';

interface Props {
  icon: GlassIconName;
  onPress: () => void;
  /** Shown whenever there is one, 0 too. */
  badge?: number | string | null;
  size?: number;
  /** What the icon means, for those who do not see it. */
  label?: string;
  /** What a press does, for those who do not see it. */
  hint?: string;
}

/** A round button with an icon alone. */
export function GlassIconBtn({ icon, onPress, badge, size = 38, label, hint }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={8}
      onPress={onPress}
      style={pressFeedback(0.9)}
    >
      <Frost intensity={40} style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}>
        <GlassIcon name={icon} size={Math.round(size * 0.47)} color={GX.label} />
      </Frost>
      {badge !== undefined && badge !== null && (
        <View style={styles.badge}>
          <Text fixed variant="micro" weight="bold" style={styles.count}>
            {badge}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: GX.glassLine,
    backgroundColor: GX.glass,
    boxShadow: '0 2px 8px rgba(28,28,30,0.07)',
  },
  badge: {
    position: 'absolute',
    top: -3,
    end: -4,
    minWidth: 17,
    height: 17,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderWidth: 1.5,
    borderRadius: 9,
    borderColor: 'rgba(255,255,255,0.9)',
    backgroundColor: GX.red,
  },
  count: { fontSize: 10, lineHeight: 13, color: '#FFFFFF' },
});
