/*
 * Builds the page of a single pharmacy from its bought lines, its visits and the representatives
 * who hold it. `pairAsked` settles first whether the caller may see it, and the rest uses the pair
 * and team it returns. The lines are cut into a half year, for brands, net and pieces of each
 * representative, and the year so far, for shares and direct products. Both are split by whether a
 * line is direct.
 */
import type { Json } from '../../area';
import { by } from '../../company/by';
import { addMonths } from '../../company/calendar';
import { total } from '../../company/ledger';
import { productOf } from '../../company/products';
import { visitsOf } from '../../company/visits';
import { serves } from '../../http/served';
import { BRANDS, personOf } from '../../people';
import { iqd } from '../../sales/blocks';
import { dayAt, monthAt } from '../../sampleTime';
import { visitRowOf } from '../myday/visitReports';
import { type Asked, langOf, pairAsked, TAGS } from './pharmacyList';
import { pairsOf, peopleIn, rowMaker, statusOf } from './pharmacyRows';
import { halfYearOf, isDirect, lastOrderOf, piecesIn, sellerOf, since, yearStart } from './trade';

const MONTHS = 9;
/**
 * Applied after the visits are reversed, so the ones kept are the last ten that `visitsOf` gives.
 */
const VISITS = 10;

/** One pharmacy, with what it bought and from whom. */
export function pharmacyPage(asked: Asked, id: string): Json {
  const { state, caller } = asked;
  // Refuses with 404 before anything about the pharmacy is read. `team` is taken out so that only
  // the pair goes on to `rowOf`.
  const { team, ...pair } = pairAsked(asked, id);
  const { rowOf, bought, isOwn } = rowMaker(state, team, langOf(asked));
  const row = rowOf(pair);
  const lines = bought.get(id) ?? [];
  const [half, year] = [since(lines, halfYearOf(state)), since(lines, yearStart(state))];
  // Only holders within the viewed team are named. A pair without a representative adds nothing.
  const holders = pairsOf(state, team).flatMap(({ client, rep }) => (client.id === id && rep ? rep : []));
  const visits = visitsOf(state, { client: id, employees: team.map((each) => each.id), from: dayAt(state, -182) });
  const brands = BRANDS.filter((brand) => caller.person.brands.some((own) => own.id === brand.id));
  const direct = by(year.filter(isDirect), ({ sku }) => sku);
  // True only if the brand was bought directly in the half year and never through a
  // representative: 3 direct lines give true, and a single line from a representative beside them
  // gives false.
  const isElsewhere = (brand: string) =>
    half.some((line) => line.brand === brand && isDirect(line)) &&
    !half.some((line) => line.brand === brand && !isDirect(line));
  // The row comes first so that `tag` can replace its own value: a caller not served the tags gets
  // null.
  return {
    ...row,
    tag: serves(state, caller.person, TAGS) ? row.tag : null,
    quiet: statusOf(row) === 'quiet',
    share_ytd: {
      total_pieces: piecesIn(year),
      team_pieces: piecesIn(year.filter(isOwn)),
      direct_pieces: piecesIn(year.filter(isDirect)),
      colleague_pieces: piecesIn(year.filter((line) => !isDirect(line) && !isOwn(line))),
    },
    // every manager is sent it: it is the phone that takes it out
    net: iqd(total(half).net),
    orders_by_month: Array.from({ length: MONTHS }, (_, at) => {
      // `at` runs from 0 to 8, so the shift runs from -8 to 0: oldest month first, the current one
      // last. Months without orders stay in with their pieces summed over no lines.
      const month = addMonths(monthAt(state), at + 1 - MONTHS);
      return { month, pieces: piecesIn(lines.filter(({ invoice }) => invoice.day.startsWith(month))) };
    }),
    brands: brands.map((brand) => ({ brand, elsewhere: isElsewhere(brand.id) })),
    gap_brands: brands.filter((brand) => !half.some((line) => line.brand === brand.id)),
    visits: visits
      .toReversed()
      .slice(0, VISITS)
      .map((visit) => {
        // The visit's own employee, who need not be the one in the row above. The first name is
        // what stands before the first space.
        const { id: employee_id, name } = personOf(state, visit.rep_id);
        const first_name = { ar: name.ar.split(' ')[0], en: name.en.split(' ')[0] };
        return Object.assign({ rep: { employee_id, first_name } }, visitRowOf(state, visit));
      }),
    last_direct_order: lastOrderOf(state, lines.filter(isDirect)),
    last_rep_order: lastOrderOf(
      state,
      lines.filter((line) => !isDirect(line)),
    ),
    direct_by_sku: [...direct].map(([sku, own]) => {
      // Several lines on one day give one date. Days of 3 February, 10 March and 3 February again
      // become 10 March, 3 February, and `last_at` is 10 March. Sorting as text works because the
      // days are written year first.
      const dates = [...new Set(own.map(({ invoice }) => invoice.day))].toSorted().toReversed();
      return { sku_code: sku, name: productOf(sku).name, pieces: piecesIn(own), dates, last_at: dates[0] };
    }),
    reps: holders.map((rep) => {
      // The same pharmacy with another representative put in, to get that one's leaders.
      const { supervisor_id, team_leader_id } = rowOf({ ...pair, rep });
      // Counts what this representative sold himself, so two holders of one pharmacy don't share
      // their pieces.
      const own = half.filter((line) => sellerOf(line) === rep.id);
      return { employee_id: rep.id, name: rep.name, supervisor_id, team_leader_id, pieces_6m: piecesIn(own) };
    }),
    people: peopleIn(state, holders),
    direct_pieces_6m: half.some(isDirect) ? piecesIn(half.filter(isDirect)) : null,
  };
}
