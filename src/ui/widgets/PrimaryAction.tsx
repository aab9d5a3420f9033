import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCta } from '@/ui/pulse/PulseCta';

interface Props {
  label: string;
  onPress: () => void;
  variant?: 'primary' | 'secondary' | 'destructive';
  icon?: string;
  disabled?: boolean;
  /** Only the primary form shows it. */
  busy?: boolean;
}

/** The main action of a summary screen. */
export function PrimaryAction({ variant = 'primary', busy, ...button }: Props) {
  if (variant === 'primary') return <PulseCta busy={busy} {...button} />;
  return <GhostButton danger={variant === 'destructive'} {...button} />;
}
