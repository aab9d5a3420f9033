/** Lets each matter of an attempt through once: a question that was passed over, an answer, the finish. */
export function skipLedger() {
  const taken = new Set<string>();
  return {
    take(attemptId: string | number, itemId: string): boolean {
      const key = `${attemptId}:${itemId}`;
      const isFirst = !taken.has(key);
      taken.add(key);
      return isFirst;
    },
  };
}
