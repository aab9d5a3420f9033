import { ActivityIndicator, StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

interface Props {
  label: string;
  accessibilityLabel?: string;
  /** The thing to do next. */
  red?: boolean;
  busy?: boolean;
  onPress: () => void;
}

export function BarButton({ label, accessibilityLabel = label, red = false, busy = false, onPress }: Props) {
  const color = red ? '#FFFFFF' : GX.label;
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={[styles.button, red && styles.red]}
    >
      {busy && <ActivityIndicator size="small" color={color} />}
      <Text variant="body" weight="semibold" style={{ color }}>
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    backgroundColor: GX.tint.gray.bg,
  },
  red: { backgroundColor: GX.red },
});
