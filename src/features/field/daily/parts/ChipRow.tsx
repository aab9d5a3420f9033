import { ScrollView } from 'react-native';

import { Chip } from '@/ui/form/Chip';
import type { TabChip } from '@/ui/form/FlatChipRow';
import { useChosenInView } from '@/ui/form/useChosenInView';

import { INK_CHIP } from '../../reading/inkChip';

/** The presets of the period, or the brands. */
export function ChipRow<Key extends string>({
  chips,
  onPick,
}: {
  chips: readonly TabChip<Key>[];
  onPick: (key: Key) => void;
}) {
  const { row, onLayout } = useChosenInView();
  if (chips.length === 0) return null;
  return (
    <ScrollView
      ref={row}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0 }}
      contentContainerStyle={{ gap: 8 }}
    >
      {chips.map(({ key, label, selected }) => (
        <Chip
          key={key}
          label={label}
          skin={INK_CHIP}
          selected={selected}
          dim={0.75}
          hitSlop={4}
          onLayout={selected ? onLayout : undefined}
          onPress={() => onPick(key)}
        />
      ))}
    </ScrollView>
  );
}
