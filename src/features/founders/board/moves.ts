/*
 * Words the suggested moves of an alert. A move arrives as a kind and loose parameters; the kind
 * picks a reader from one table, and the reader checks the parameters and builds the icon and the
 * texts. An unknown kind and a missing required parameter both end in null, so a caller needs only
 * one test to leave the move out.
 */
import { lookUp } from '@/core/feature/lookUp';
import type { JsonRecord } from '@/core/feature/parse';
import { trimmedOf } from '@/core/feature/parse';
import { formatPieces } from '@/core/format/numbers';
import type { IconName } from '@/ui/icon/glyphs';

import { counted, storeCopy, whole } from '../copy/amounts';
import { type FoundersCopy, msg } from '../copy/copy';
import { shortDate } from '../copy/dates';
import { storeOf } from '../data/readers';
import type { AlertEvidence } from './alert';

/** Something that could be done about an alert. */
export interface MoveCopy {
  readonly icon: IconName;
  readonly title: FoundersCopy;
  readonly sub: FoundersCopy | null;
}

/**
 * Null when a parameter that the title needs is missing or unreadable.
 */
type Read = (params: JsonRecord, lang: string) => MoveCopy | null;

/**
 * For moves whose words depend on no parameter: the copy is built once and the parameters are
 * ignored.
 */
const always =
  (icon: IconName, title: FoundersCopy): Read =>
  () => ({ icon, title, sub: null });

function pieces({ qty }: JsonRecord, lang: string): string | null {
  const n = whole(qty);
  return n === null ? null : formatPieces(n, lang);
}

/**
 * The keys are the kinds as they arrive, so renaming one makes that move disappear from the
 * screen.
 */
const MOVES: Readonly<Record<string, Read>> = {
  air_ship(params, lang) {
    // The quantity is needed for the title; without a readable date only the line below is lost.
    const [qty, date] = [pieces(params, lang), shortDate(lang, trimmedOf(params['until']))];
    const sub = date ? msg('move_air_ship_sub', { date }) : null;
    return qty ? { icon: 'box', title: msg('move_air_ship', { qty }), sub } : null;
  },
  cap_orders(params, lang) {
    // As with air shipping, the quantity is required and the days are optional.
    const [qty, days] = [pieces(params, lang), whole(params['days'])];
    const sub = days === null ? null : counted(lang, 'move_cap_orders_sub', days);
    return qty ? { icon: 'store', title: msg('move_cap_orders', { qty }), sub } : null;
  },
  move_stock(params, lang) {
    // Both parts stand in the title, so both are required: 5 pieces from store '20' reads 'Move 5
    // pcs from Erbil'.
    const [qty, from] = [pieces(params, lang), storeOf(params['from_store'])];
    return qty && from
      ? { icon: 'box', title: msg('move_move_stock', { qty, store: storeCopy(from) }), sub: null }
      : null;
  },
  offer(params, lang) {
    const qty = pieces(params, lang);
    return qty ? { icon: 'store', title: msg('move_offer', { qty }), sub: null } : null;
  },
  supplier_return: always('box', msg('move_supplier_return')),
  collection_visit: always('walk', msg('move_collection_visit')),
  hold_orders: always('cash', msg('move_hold_orders')),
  focus_store({ store }) {
    const code = storeOf(store);
    // An unknown store is returned as it is, and that is the null for a move that cannot be told.
    return code && { icon: 'target', title: msg('move_focus_store', { store: storeCopy(code) }), sub: null };
  },
  review_with_cm: always('users', msg('move_review_with_cm')),
  review_flags: always('walk', msg('move_review_flags')),
  call_pharmacies({ count }, lang) {
    // A missing count is treated as 0, and neither makes a move.
    const n = whole(count) ?? 0;
    return n > 0 ? { icon: 'store', title: counted(lang, 'move_call_pharmacies', n), sub: null } : null;
  },
  open_approvals: always('check', msg('move_open_approvals')),
};

/** Null for one that cannot be told. */
export const moveCopy = ({ kind, params }: AlertEvidence['moves'][number], lang: string): MoveCopy | null =>
  lookUp(MOVES, kind)?.(params, lang) ?? null;
