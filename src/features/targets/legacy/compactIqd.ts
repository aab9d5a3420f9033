const UNITS = [
  { from: 1e9, digits: 1, name: 'B' },
  { from: 1e6, digits: 1, name: 'M' },
  { from: 1e3, digits: 0, name: 'K' },
] as const;

/** "2.3M", and "1.0M": a zero at the end stays. The unit follows from the amount as it is, so 999,999 is "1000K". */
export function compactIqd(amount: number): string {
  const size = Math.abs(amount);
  const unit = UNITS.find(({ from }) => size >= from);
  if (!unit) return String(Math.round(amount));
  const { from, digits, name } = unit;
  // `toFixed` alone would write 1,150,000 as "1.1M"
  const steps = Math.round((size * 10 ** digits) / from);
  return (amount < 0 ? '-' : '') + (steps / 10 ** digits).toFixed(digits) + name;
}
