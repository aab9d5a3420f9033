import { refuseFields } from './refuse';

const cursorAt = (place: number) => Buffer.from(`after:${place}`).toString('base64url');

function placeOf(cursor: string): number {
  const [, place] = /^after:(\d+)$/.exec(Buffer.from(cursor, 'base64url').toString()) ?? [];
  return place ? Number(place) : refuseFields([{ field: 'cursor', code: 'invalid' }]);
}

/** The part of a list that `cursor` and `limit` of the query ask for. `next_cursor` is null on the last page. */
export function page<Item>(items: readonly Item[], query: URLSearchParams, { usual = 50, most = 200 } = {}) {
  const limit = Number(query.get('limit') ?? usual);
  if (!Number.isInteger(limit) || limit < 1) refuseFields([{ field: 'limit', code: 'invalid' }]);
  const cursor = query.get('cursor');
  const start = cursor ? placeOf(cursor) : 0;
  const end = start + Math.min(limit, most);
  return { rows: items.slice(start, end), next_cursor: end < items.length ? cursorAt(end) : null };
}
