import { Press } from '@/ui/button/Press';

import { Line } from './Line';

interface Props {
  label: string;
  /** Where the label alone does not say what it acts on. */
  a11y?: string;
  danger?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** A small action in words alone. */
export const GhostChange = ({ label, a11y = label, danger = false, disabled = false, onPress }: Props) => (
  <Press
    accessibilityLabel={a11y}
    disabled={disabled}
    hitSlop={8}
    dim={0.6}
    onPress={onPress}
    style={{ minHeight: 36, justifyContent: 'center' }}
  >
    <Line text={label} variant="label" weight="semibold" ink={disabled ? 'tertiary' : danger ? 'red' : 'blue'} />
  </Press>
);
