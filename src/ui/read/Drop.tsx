import { Chip } from '@/ui/form/Chip';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

import { HEADER_CHIP } from './headerPill';

interface Props {
  label: string;
  /** Read in place of `label`. */
  a11y?: string | null;
  onPress: () => void;
}

/** The current choice out of a list that a press opens. */
export function Drop({ label, a11y, onPress }: Props) {
  return (
    <Chip
      accessibilityRole="button"
      accessibilityLabel={a11y || label}
      label={label}
      skin={HEADER_CHIP}
      dim={0.7}
      onPress={onPress}
      after={<LeaveIcon name="chevd" size={13} strokeWidth={2.2} color={tokens.textColors.tertiary} />}
    />
  );
}
