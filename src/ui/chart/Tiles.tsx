import { Rows } from './Rows';
import { TILE_GAP, TileView, type FigureTile } from './TileView';

/** The figures of an area, two by two. */
export function Tiles({ tiles }: { tiles: readonly FigureTile[] }) {
  return (
    <Rows items={tiles} cols={2} gap={TILE_GAP}>
      {(tile) => <TileView t={tile} />}
    </Rows>
  );
}
