// The owner's answer to a bonus change: percentages of free goods, above 0 and up to 100.

const STEP = 0.5;
const MAX = 100;

const toCents = (pct: number): number => Number(pct.toFixed(2));

export const validBonusPct = (pct: number | null | undefined): boolean =>
  typeof pct === 'number' && pct > 0 && pct <= MAX;

/** A step that would leave the range is not taken. */
export function stepBonusPct(pct: number, direction: 1 | -1): number {
  const next = Math.round((pct + direction * STEP) * 100) / 100;
  return validBonusPct(next) ? next : pct;
}

/** Without `pct` an approval means the percentage that was proposed. */
export function bonusDecidePayload(approve: boolean, proposed: number, chosen: number | null, note: string) {
  const said = { note: note.trim() || undefined };
  if (!approve) return { approve, ...said };
  const pct = chosen === null || toCents(chosen) === toCents(proposed) ? undefined : toCents(chosen);
  return { approve, pct, ...said };
}
