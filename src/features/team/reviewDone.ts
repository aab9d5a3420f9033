import { perOwner } from '@/core/feature/perOwner';

const mark = perOwner(() => ({ isDone: false }));

/** The employee has sent the last review of a colleague: Today says thank you. */
export function markReviewDone(): void {
  mark().isDone = true;
}

export function takeReviewDone(): boolean {
  const { isDone } = mark();
  mark().isDone = false;
  return isDone;
}
