/*
 * Shows what the depots delivered and what was cancelled, as a list of depots or as one depot with
 * its pharmacies. `depotLines` checks the query and fetches both kinds of line, `deliveryOf` sums
 * them, and the two exported page functions arrange the result. The dates come from the query
 * here, so the months of the slice play no part on these pages.
 */
import { isRealDate } from '../../../../src/core/format/days';
import { monthSoFar } from '../../company/calendar';
import { type Line, linesOf, total } from '../../company/ledger';
import { DEPOTS } from '../../company/places';
import { refuse, refuseFields } from '../../http/refuse';
import { personOf } from '../../people';
import { dayAt } from '../../sampleTime';
import { percent } from '../blocks';
import { type ChannelSlice, groupsOf, pharmacyOf } from './channelSlice';

function deliveryOf(lines: readonly Line[]) {
  // Cancelled pieces are part of the ordered ones: 100 ordered with 8 cancelled leaves 92
  // delivered. Callers therefore have to pass both kinds of line.
  const [ordered, cancelled] = [total(lines).pieces, total(lines.filter(({ missed }) => missed)).pieces];
  return {
    ordered_pieces: ordered,
    delivered_pieces: ordered - cancelled,
    cancelled_pieces: cancelled,
    cancel_rate_pct: percent(cancelled, ordered),
  };
}

/**
 * A depot without orders gets no row, while one whose orders were all cancelled stays, with 0
 * delivered.
 */
export const depotRows = (lines: readonly Line[]) =>
  DEPOTS.map(({ key, name }) =>
    Object.assign({ key, name }, deliveryOf(lines.filter(({ invoice }) => invoice.depot === key))),
  )
    .filter(({ ordered_pieces }) => ordered_pieces > 0)
    .toSorted((a, b) => b.delivered_pieces - a.delivered_pieces);

/** Delivered and cancelled. The whole platform also has the orders without a representative. */
function depotLines(
  { state, money, brands, sellers }: ChannelSlice,
  query: URLSearchParams,
  depot?: string,
): readonly Line[] {
  const isPlatform = query.get('scope') === 'platform';
  // The platform scope lifts the filter on sellers below, so it is refused to those who do not see
  // money.
  if (isPlatform && !money) refuse(403, 'forbidden');
  const [from, to] = [query.get('from') ?? monthSoFar(state).from, query.get('to') ?? dayAt(state)];
  // Days compare as text, so both must be real dates before `from > to` means anything. The error
  // is reported on `from` in all three cases.
  if (!isRealDate(from) || !isRealDate(to) || from > to) refuseFields([{ field: 'from', code: 'invalid' }]);
  const filter = {
    source: 'channel',
    from,
    to,
    brands,
    depot,
    sellers: isPlatform ? undefined : sellers.map(({ id }) => id),
  } as const;
  return [false, true].flatMap((missed) => linesOf(state, { ...filter, missed }));
}

export function depotsList(slice: ChannelSlice, query: URLSearchParams) {
  const lines = depotLines(slice, query);
  const rows = depotRows(lines);
  return { rows, totals: { depots: rows.length, ...deliveryOf(lines) }, total: rows.length };
}

export function depotPage(slice: ChannelSlice, query: URLSearchParams, key: string) {
  const { name } = DEPOTS.find((depot) => depot.key === key) ?? refuse(404, 'not_found');
  const lines = depotLines(slice, query, key);
  const pharmacies = [...groupsOf(slice, lines, 'pharmacy')].map(([id, own]) => {
    // A pharmacy's lines may come from several sellers; the first line's seller stands for the
    // group.
    const [pharmacy, seller] = [pharmacyOf(slice, id), own[0]?.invoice.seller];
    const via = seller ? { employee_id: seller, name: personOf(slice.state, seller).name } : null;
    // `region` is replaced here by the name in both languages, where `pharmacyOf` gives the
    // English text alone.
    return Object.assign({}, pharmacy, { region: pharmacy.region_name, via }, deliveryOf(own));
  });
  return {
    depot: { key, name, pharmacies: pharmacies.length, ...deliveryOf(lines) },
    pharmacies,
    pharmacies_total: pharmacies.length,
  };
}
