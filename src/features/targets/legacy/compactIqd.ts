const UNITS = [
  { from: 1e9, digits: 1, name: 'B' },
  { from: 1e6, digits: 1, name: 'M' },
  { from: 1e3, digits: 0, name: 'K' },
] as const;

/** "2.3M", and "1.0M": a zero at the end stays. The unit follows from the amount as it is, so 999,999 is "1000K". */
export function compactIqd(amount: number): string {
  const unit = UNITS.find(({ from }) => Math.abs(amount) >= from);
  return unit ? (amount / unit.from).toFixed(unit.digits) + unit.name : String(Math.round(amount));
}
