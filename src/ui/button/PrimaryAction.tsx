import type { IconName } from '@/ui/icon/glyphs';

import { GhostButton } from './GhostButton';
import { PulseCta } from './PulseCta';

interface Props {
  label: string;
  onPress: () => void;
  variant?: 'primary' | 'secondary' | 'destructive';
  icon?: IconName;
  disabled?: boolean;
  /** Only the primary form shows it. */
  busy?: boolean;
}

/** The main action of a summary screen. */
export function PrimaryAction({ variant = 'primary', busy, ...button }: Props) {
  if (variant === 'primary') return <PulseCta busy={busy} {...button} />;
  return <GhostButton danger={variant === 'destructive'} {...button} />;
}
