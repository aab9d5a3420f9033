import type { ViewContext } from '@/core/format/viewContext';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { Section } from '../../../kit/section';
import { ReadError } from '../../../kit/TrainingPage';

interface Props {
  ctx: ViewContext;
  section: Section<unknown>;
  onRetry: () => void;
}

/** In place of what is on its way, or did not come. */
export function Pending({ ctx, section: { state }, onRetry }: Props) {
  if (state === 'ready') return null;
  return state === 'loading' ? <SkeletonCard lines={2} /> : <ReadError ctx={ctx} onRetry={onRetry} />;
}
