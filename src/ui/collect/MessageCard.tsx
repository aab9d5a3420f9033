import { PulseCta } from '@/ui/pulse/PulseCta';
import { StateCard } from '@/ui/pulse/StateCard';

interface Props {
  icon: string;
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
