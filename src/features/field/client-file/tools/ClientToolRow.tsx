import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';

const TOOL_TONES = { ...TONES, violet: { bg: 'rgba(110,72,200,0.13)', fg: '#6E48C8' } } as const;

export interface Tool {
  readonly key: string;
  readonly label: string;
  readonly icon: GlassIconName;
  readonly tone: keyof typeof TOOL_TONES;
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

export const ClientToolRow = ({ tools }: { tools: readonly Tool[] }) => (
  <View style={styles.row}>
    {tools.map(({ key, label, icon, tone, disabled, onPress }) => (
      <Press
        key={key}
        accessibilityLabel={label}
        disabled={disabled}
        dim={0.6}
        onPress={onPress}
        style={[styles.tool, disabled && styles.off]}
      >
        <View style={[styles.tile, { backgroundColor: TOOL_TONES[tone].bg }]}>
          <GlassIcon name={icon} size={22} color={TOOL_TONES[tone].fg} />
        </View>
        <Text narrow variant="micro" weight="semibold" numberOfLines={1} style={look.ink}>
          {label}
        </Text>
      </Press>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  tool: { flex: 1, alignItems: 'center', gap: 4 },
  off: { opacity: 0.4 },
  tile: { alignItems: 'center', justifyContent: 'center', width: 48, height: 48, borderRadius: 16 },
});
