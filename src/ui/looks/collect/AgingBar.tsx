import { Strip } from './Strip';

/** What an account owes by the age of the debt, from bucket 1 on. */
export interface Aging {
  readonly aging: readonly number[];
}

export function agingShares({ aging }: Aging): readonly number[] {
  const total = aging.reduce((sum, amount) => sum + Math.max(0, amount), 0);
  return aging.map((amount) => (total > 0 ? Math.max(0, amount) / total : 0));
}

/** How old the debt of an account is. */
export const AgingBar = ({ row }: { row: Aging }) => <Strip shares={agingShares(row)} />;
