import { VISITS_PATH } from '@/features/field/links';
import { useFieldContext } from '@/features/field/useFieldContext';

/** One page, which shows a representative's own visits and a leader those of the team. */
export function useVisitsPath(): string | null {
  const context = useFieldContext();
  return !context.gated && context.served.visits ? VISITS_PATH : null;
}
