let isDone = false;

/** The employee has sent a review of a colleague: Today says thank you. */
export function markReviewDone(): void {
  isDone = true;
}

export function takeReviewDone(): boolean {
  const wasDone = isDone;
  isDone = false;
  return wasDone;
}
