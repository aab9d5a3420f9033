import { ReadError } from '@/ui/read/ReadError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { Section } from '../../../kit/section';

interface Props {
  section: Section<unknown>;
  onRetry: () => void;
}

/** In place of what is on its way, or did not come. */
export function Pending({ section: { state }, onRetry }: Props) {
  if (state === 'ready') return null;
  return state === 'loading' ? <SkeletonCard lines={2} /> : <ReadError onRetry={onRetry} />;
}
