/*
 * Builds one list from two sources: pharmacies of the viewed team that bought the brands directly,
 * then neighbouring ones with lines that `unservedLines` leaves over. Both start from the lines in
 * `bought`, narrowed by `linesOf` to direct sales, brands and span, and both are summed by
 * `buysOf`. The parts are sorted apart and joined before paging, so a page can hold the end of one
 * and the start of the other.
 */
import { type Json } from '../../area';
import { sum } from '../../company/by';
import { within } from '../../company/calendar';
import { holdersOf } from '../../company/clients';
import type { Line } from '../../company/ledger';
import type { Client } from '../../company/records';
import { page } from '../../http/page';
import { BRANDS, personOf } from '../../people';
import { iqd } from '../../sales/blocks';
import { dayAt } from '../../sampleTime';
import { areaOf } from '../clients/listing';
import { brandsAsked, isLinked, seesCompany, subjectOf } from '../reports/scope';
import { type Asked, langOf, viewedBy } from './pharmacyList';
import { namesOf, neighboursOf, type Pair, pairsOf, peopleIn, rowMaker, unservedLines } from './pharmacyRows';
import { daysSinceOrder, halfYearOf, isDirect, piecesIn } from './trade';

const MONTHS = 6;
/**
 * Sent as a leader's id, this asks for rows without such a leader: a null `supervisor_id` is read
 * as 'none' and so matches.
 */
const NOBODY = 'none';

/** Pharmacies that buy the viewer's brands past the representatives, the largest first; then those nearby that nobody sells them to. */
export function opportunities(asked: Asked): Json {
  const {
    state,
    query,
    caller: { person },
  } = asked;
  const lang = langOf(asked);
  const [rep, least] = [query.get('employee_id'), Number(query.get('min_pieces') ?? 1)];
  // A named employee goes through `subjectOf`, which may refuse. Without one the whole team is
  // taken, or the viewer alone if he has no team.
  const team = rep ? [subjectOf(state, person, rep)] : viewedBy(state, person);
  const brands = brandsAsked(person, query) ?? person.brands.map(({ id }) => id);
  const span = { from: query.get('from') ?? halfYearOf(state), to: query.get('to') ?? dayAt(state) };
  const { rowOf, bought } = rowMaker(state, team, lang);
  // An unlinked viewer starts with no pairs, which leaves the direct part empty.
  const own = isLinked(person) ? pairsOf(state, team) : [];
  const leader = (name: 'supervisor_id' | 'team_leader_id') => query.get(name);

  const linesOf = ({ client }: Pair): Line[] =>
    (bought.get(client.id) ?? []).filter(
      (line) => isDirect(line) && brands.includes(line.brand) && within(line.invoice.day, span),
    );
  const buysOf = (lines: readonly Line[]) => ({
    brands_elsewhere: BRANDS.filter(({ id }) => lines.some(({ brand }) => brand === id)),
    pieces_elsewhere: piecesIn(lines),
    est_monthly_value: iqd(sum(lines, ({ net }) => net) / MONTHS),
  });
  const servedBy = ({ id }: Client) =>
    holdersOf(state, id).map((holder) => ({ employee_id: holder, name: personOf(state, holder).name }));

  // Viewers of the whole company get the order by money, others by pieces.
  const rankOf = ({ pieces_elsewhere, est_monthly_value }: ReturnType<typeof buysOf>) =>
    seesCompany(person) ? est_monthly_value.amount : pieces_elsewhere;
  // The minimum never falls below one piece: `min_pieces=0` still drops pharmacies without direct
  // purchases, and 20 keeps those with 20 or more. It isn't applied to the nearby ones.
  const direct = own
    .map((pair) => ({ pair, buys: buysOf(linesOf(pair)) }))
    .filter(({ buys }) => buys.pieces_elsewhere >= Math.max(1, least))
    .map(({ pair: { client, rep: seller }, buys }) => {
      // Only these fields of the full row go out, so a field added to the row doesn't appear here
      // by itself.
      const { pharmacy_id, employee_id, name, region, supervisor_id, team_leader_id } = rowOf({ client, rep: seller });
      const who = { pharmacy_id, employee_id, name, region, supervisor_id, team_leader_id };
      return Object.assign({ kind: 'direct', served_by: servedBy(client) }, who, buys);
    })
    .filter((row) =>
      (['supervisor_id', 'team_leader_id'] as const).every(
        (name) => !leader(name) || leader(name) === (row[name] ?? NOBODY),
      ),
    )
    .toSorted((a, b) => rankOf(b) - rankOf(a));

  const near = seesCompany(person) ? [] : neighboursOf(state, own);
  const area = near
    .map((pair) => ({ client: pair.client, lines: unservedLines(state, pair.client, linesOf(pair)) }))
    .filter(({ lines }) => lines.length > 0)
    .map(({ client, lines }) => {
      // The team's pairs in the same area show how many different representatives already work
      // around this pharmacy.
      const around = own.filter((pair) => pair.client.area_id === client.area_id);
      const facts = {
        kind: 'area',
        pharmacy_id: client.id,
        employee_id: null,
        name: namesOf(client),
        region: areaOf(state, client)?.[lang] ?? null,
        last_order_at: dayAt(state, -(daysSinceOrder(state, lines) ?? 0)),
        shared_reps: new Set(around.map((pair) => pair.rep?.id)).size,
        phone: client.phone,
        whatsapp: null,
      };
      return Object.assign(facts, buysOf(lines));
    })
    .toSorted((a, b) => b.pieces_elsewhere - a.pieces_elsewhere);
  // `total` counts the direct rows alone, before paging. With 12 direct and 5 nearby pharmacies it
  // says 12, though the pages hold 17 rows.
  return { ...page([...direct, ...area], query), people: peopleIn(state, team), summary: { total: direct.length } };
}
