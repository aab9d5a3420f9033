/*
 * Shows an empty state as a card, with a button that hands the action's id to the caller when
 * there is an action.
 */
import { GhostButton } from '@/ui/button/GhostButton';
import { StateCard } from '@/ui/status/StateCard';

import type { EmptyView } from './emptyVM';

export const EmptyCard = ({
  vm: { title, body, action },
  onAction,
}: {
  vm: EmptyView;
  onAction: (id: string) => void;
}) => (
  <StateCard icon="chart" title={title} body={body}>
    {action && <GhostButton label={action.label} onPress={() => onAction(action.id)} />}
  </StateCard>
);
