import { tx, type ViewContext } from '@/core/format/viewContext';
import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  ctx: ViewContext;
  /** Null for all years. */
  year: number | null;
  selected: boolean;
  onSelect: (year: number | null) => void;
}

export function YearChip({ ctx, year, selected, onSelect }: Props) {
  const label = year === null ? (tx(ctx, 'register.all_years') ?? '') : String(year);
  return <Chip label={label} selected={selected} skin={SKIN} onPress={() => onSelect(year)} />;
}

const { surfaces, line, textColors } = tokens;
const chip = { minHeight: 36, borderRadius: 18 } as const;
const SKIN: ChipSkin = {
  rest: {
    box: { ...chip, backgroundColor: surfaces.card, ...innerRing(1, line.hair, { x: 14, y: 0 }) },
    text: { color: textColors.primary },
  },
  chosen: {
    box: { ...chip, paddingHorizontal: 14, backgroundColor: surfaces.trust },
    text: { color: textColors.onFill },
  },
};
