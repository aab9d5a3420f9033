import { SkeletonCard } from './SkeletonCard';

/** In place of a read screen's list until the first answer is there. */
export const Loading = () => <SkeletonCard lines={2} />;
