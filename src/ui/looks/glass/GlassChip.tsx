import { Chip, type ChipSkin } from '@/ui/form/Chip';

import type { GlassIconName } from './glassGlyphs';
import { GlassIcon } from './GlassIcon';
import { GX } from './gx';
import { pressFeedback } from './pressFeedback';

interface Props {
  label: string;
  on?: boolean;
  icon?: GlassIconName;
  onPress: () => void;
}

/** A filter that is on or off. */
export function GlassChip({ label, on = false, icon, onPress }: Props) {
  return (
    <Chip
      accessibilityRole="button"
      label={label}
      selected={on}
      skin={SKIN}
      hitSlop={6}
      dim={undefined}
      onPress={onPress}
      style={feedback}
      before={icon && <GlassIcon name={icon} size={12} color={on ? ON_INK : GX.label} />}
    />
  );
}

const feedback = pressFeedback(0.95);
const chip = {
  gap: 5,
  minHeight: 32,
  paddingHorizontal: 12,
  borderWidth: 1,
  borderRadius: GX.r.chip,
} as const;
const ON_INK = '#FFFFFF';
const SKIN: ChipSkin = {
  variant: 'caption',
  lines: 1,
  rest: {
    box: { ...chip, borderColor: GX.glassSoftLine, backgroundColor: GX.glassSoft },
    text: { fontSize: 12.5, color: GX.label },
    weight: 'semibold',
  },
  chosen: {
    box: { ...chip, borderColor: 'rgba(255,255,255,0.25)', backgroundColor: 'rgba(28,28,32,0.85)' },
    text: { fontSize: 12.5, color: ON_INK },
    weight: 'semibold',
  },
};
