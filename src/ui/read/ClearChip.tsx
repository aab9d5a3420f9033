import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

import { headerPill } from './headerPill';

interface Props {
  label: string;
  /** Read in place of `label`. */
  a11y?: string | null;
  onPress: () => void;
}

/** A filter that is on. A press takes it away. */
export function ClearChip({ label, a11y, onPress }: Props) {
  return (
    <Chip
      accessibilityRole="button"
      accessibilityLabel={a11y || label}
      label={label}
      skin={SKIN}
      onPress={onPress}
      after={<PulseIcon name="cross" size={12} strokeWidth={2.4} color={tokens.textColors.onFill} />}
    />
  );
}

const SKIN: ChipSkin = {
  lines: 1,
  rest: {
    box: { ...headerPill, backgroundColor: tokens.flat.charcoal, boxShadow: undefined },
    text: { fontSize: 13, color: tokens.textColors.onFill },
  },
};
