/** The colour of a discount request by its status. */
export const DISCOUNT_TONE = { pending: 'amber', approved: 'green', rejected: 'red', withdrawn: 'quiet' } as const;

/**
 * What a discount takes off an amount, in whole dinars, halves up. Reckoned in hundredths of a percent, and the amount in
 * two parts, so that every step is a whole number: 0.57% of 5000 is 28.5, which a fraction would miss.
 */
export function discountValue(amount: number, percent: number): number {
  const hundredths = Math.round(percent * 100);
  const rest = amount % 10_000;
  return ((amount - rest) / 10_000) * hundredths + Math.floor((rest * hundredths + 5000) / 10_000);
}

/** What is still owed. The discount is on what is being paid, not on the whole debt. */
export const leftAfter = (owed: number, paying: number, percent: number): number =>
  Math.max(0, owed - paying - discountValue(paying, percent));
