import { isRecord, numberOf } from '@/core/feature/parse';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

/** The phone's own mark on an ERP answer that came with pieces and without any amount. */
export const PIECES_MARK = '_app_pieces_only';

type Members = Record<string, unknown>;

const isNested = (value: unknown): value is Members => typeof value === 'object' && value !== null;
const isNumber = (value: unknown) => numberOf(value) !== null;
const isMoney = (record: object) => 'amount' in record && 'currency' in record;
// the first test spares thousands of rows the pattern
const isDinars = (key: string) => key[key.length - 4] === '_' && /iqd$/i.test(key);

export function isPiecesMode(value: unknown): boolean {
  let hasPieces = false;
  function holdsMoney(each: unknown): boolean {
    if (!isNested(each)) return false;
    if (Array.isArray(each)) return each.some(holdsMoney);
    if (isMoney(each)) return true;
    hasPieces ||= isNumber(each['achieved_pieces']) || isNumber(each['pieces_achievement_pct']);
    for (const key in each) if (isDinars(key) || holdsMoney(each[key])) return true;
    return false;
  }
  return isRecord(value) && !holdsMoney(value) && hasPieces;
}

function addAliases(value: unknown): void {
  if (!isNested(value)) return;
  if (Array.isArray(value)) return value.forEach(addAliases);
  for (const key in value) addAliases(value[key]);
  const { achieved_pieces: achieved, pieces_achievement_pct: pct, target_pieces: pieces, target } = value;
  if (isNumber(achieved) && !isNumber(value['pieces'])) value['pieces'] = achieved;
  if (isNumber(pct) && !isNumber(value['pieces_pct'])) value['pieces_pct'] = pct;
  if (!isNumber(pieces)) return;
  if (!isNumber(value['target_units'])) value['target_units'] = pieces;
  if (target === undefined || target === null) value['target'] = { pieces };
  else if (isRecord(target) && !isNumber(target['pieces'])) Object.assign(target, { pieces });
}

/**
 * Marked, and with the pieces under the names that the screens read. `probe` is the answer as the server sent it, and stays
 * as it is. A `body` that is a copy already is changed in place: a second copy costs seven times the parsing.
 */
export function piecesBody(body: unknown, probe: unknown): unknown {
  if (!isRecord(body) || !isPiecesMode(probe)) return body;
  const own = body === probe ? (JSON.parse(JSON.stringify(body)) as Members) : body;
  addAliases(own);
  return Object.assign(own, { [PIECES_MARK]: true });
}

export const isPiecesBody = (body: unknown): boolean => isRecord(body) && body[PIECES_MARK] === true;

export const piecesMarker = (ctx: ViewContext, body: unknown): string | null =>
  isPiecesBody(body) ? ctx.t('sales.pieces_only') : null;

export const withMarker = <Item extends { readonly of?: string | null }>(item: Item, marker: string | null): Item =>
  marker ? { ...item, of: joined(item.of, marker) } : item;
