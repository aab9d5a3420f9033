import { PulseCta } from '@/ui/button/PulseCta';
import type { IconName } from '@/ui/icon/glyphs';
import { StateCard } from '@/ui/status/StateCard';

interface Props {
  icon: IconName;
  title?: string | null;
  body?: string | null;
  /** The button's label. */
  action?: string | null;
  onAction?: () => void;
  note?: string | null;
}

/** A message in place of the page, with one thing to do. */
export const MessageCard = ({ action, onAction, ...message }: Props) => (
  <StateCard {...message}>{action && onAction ? <PulseCta label={action} onPress={onAction} /> : null}</StateCard>
);
