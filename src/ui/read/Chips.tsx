import { FlatChipRow, type TabChip } from '@/ui/form/FlatChipRow';

interface Props<K extends string> {
  chips: readonly TabChip<K>[];
  onSelect: (key: K) => void;
}

/** The filter of a read screen. Without chips it takes no room. */
export const Chips = <K extends string>({ chips, onSelect }: Props<K>) =>
  chips.length > 0 ? <FlatChipRow chips={chips} onSelect={onSelect} /> : null;
