/*
 * Draws a message as a card with at most one button, which depends on what the message's action
 * does.
 */
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import type { IconName } from '@/ui/icon/glyphs';
import { StateCard } from '@/ui/status/StateCard';

export interface Message {
  readonly icon: IconName;
  readonly title?: string | null;
  readonly body?: string | null;
  /** Going back is the quiet one. */
  readonly action?: { readonly does: 'back' | 'retry'; readonly label: string };
}

interface Props {
  message: Message;
  onBack?: () => void;
  onRetry?: () => void;
}

/**
 * The button needs both the action and its handler: a message that asks for a retry shows none
 * where the screen passes no `onRetry`.
 */
export const StateMessage = ({ message: { action, ...card }, onBack, onRetry }: Props) => (
  <StateCard {...card}>
    {action?.does === 'back' && onBack && <GhostButton label={action.label} onPress={onBack} />}
    {action?.does === 'retry' && onRetry && <PulseCta label={action.label} onPress={onRetry} />}
  </StateCard>
);
