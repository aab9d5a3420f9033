import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { pageInset } from '@/ui/dock/pageInset';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';

export interface FilterChip {
  readonly key: string;
  readonly icon?: IconName;
  readonly label: string;
  /** It differs from what the report opens with. */
  readonly active: boolean;
  readonly onPress: () => void;
}

/** What a report is narrowed by. It stays at the top while the report scrolls. */
export function FilterBar({ chips, busy }: { chips: readonly FilterChip[]; busy: boolean }) {
  const t = useT();
  return (
    <View style={styles.bar}>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.chips}
      >
        {chips.map(({ key, ...chip }) => (
          <Chip key={key} {...chip} />
        ))}
      </ScrollView>
      {busy && (
        <ActivityIndicator
          size="small"
          accessibilityLabel={t('founders.loading')}
          color={textColors.secondary}
          style={styles.busy}
        />
      )}
    </View>
  );
}

function Chip({ icon, label, active, onPress }: Omit<FilterChip, 'key'>) {
  const color = active ? textColors.onFill : textColors.primary;
  return (
    <Press
      accessibilityLabel={label}
      selected={active}
      hitSlop={4}
      dim={0.8}
      onPress={onPress}
      style={[styles.chip, active && styles.active]}
    >
      {icon && <Icon name={icon} size={14} color={color} />}
      <Text variant="caption" numberOfLines={1} style={[styles.label, { color }]}>
        {label}
      </Text>
      <Icon name="chevd" size={12} color={color} />
    </Press>
  );
}

const { textColors, surfaces, line } = tokens;
const side = pageInset.paddingHorizontal;
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: -side,
    paddingVertical: 6,
    backgroundColor: surfaces.canvas,
  },
  scroll: { flex: 1 },
  chips: { gap: 6, paddingHorizontal: side },
  busy: { marginEnd: side },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: line.hair,
    borderRadius: 99,
    backgroundColor: surfaces.card,
  },
  active: { borderColor: textColors.primary, backgroundColor: textColors.primary },
  label: { flexShrink: 1, maxWidth: 190 },
});
