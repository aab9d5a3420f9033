/** What `work` gives, or `otherwise` when it throws. */
export function orElse<T, Otherwise>(work: () => T, otherwise: Otherwise): T | Otherwise {
  try {
    return work();
  } catch {
    return otherwise;
  }
}

/** For a step whose failure is nothing to its caller. It begins at once. */
export async function quietly(work: () => unknown): Promise<void> {
  try {
    await work();
  } catch {
    // whatever brought it about this time does so again
  }
}
