import { Kpis, type KpiFigure } from '../cells/Kpis';

/** The figures of a team: two side by side, or three. */
export function KpiRow({ tiles }: { tiles: readonly Pick<KpiFigure, 'key' | 'figure' | 'label'>[] }) {
  if (tiles.length === 0) return null;
  return (
    <Kpis tiles={tiles.map(({ key, figure, label }) => ({ key, figure, label }))} cols={tiles.length === 2 ? 2 : 3} />
  );
}
