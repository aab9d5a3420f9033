import { RestartPrompt } from './RestartPrompt';
import { UpdateCard } from './UpdateCard';
import { useUpdateDecision } from './useUpdateDecision';

/** Over the whole app: a build that is too old has to be replaced; a downloaded update may start now. */
export function UpdateGate() {
  const decision = useUpdateDecision();
  return decision.blocked ? <UpdateCard url={decision.url} label={decision.label} /> : <RestartPrompt />;
}
