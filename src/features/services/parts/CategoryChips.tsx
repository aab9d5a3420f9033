import { View } from 'react-native';

import { FlatChipRow } from '@/ui/form/FlatChipRow';

import type { HubChip } from '../model/hubChips';

interface Props {
  chips: readonly HubChip[];
  selected: HubChip['key'];
  onSelect: (key: HubChip['key']) => void;
}

export function CategoryChips({ chips, selected, onSelect }: Props) {
  if (chips.length === 0) return null;
  const row = chips.map(({ key, label }) => ({ key, label, selected: key === selected }));
  return (
    <View style={{ marginTop: 20 }}>
      <FlatChipRow chips={row} onSelect={onSelect} />
    </View>
  );
}
