const STEPS = [500, 1000, 2000, 5000, 10_000, 30_000];

/** Rough times can be grouped and counted: `1000-2000`. */
export function msBucket(ms: number): string {
  const at = STEPS.findIndex((step) => ms < step);
  if (at === 0) return `0-${STEPS[0]}`;
  return at < 0 ? `${STEPS.at(-1)}+` : `${STEPS[at - 1]}-${STEPS[at]}`;
}
