/*
 * Builds the rows of the sales channel's tables: by a given grouping, by product, by seller and by
 * month. comparedRows is the base, ranking the groups and setting each against the whole list and
 * the period before. skuRows and repRows extend it with target progress from the shares, and also
 * keep products or sellers that have a target but no sales. monthRows does not use it and reads
 * the ledger lines again for each month.
 */
import type { State } from '../../area';
import { creditedPieces, hasSalesAccount } from '../../company/achievement';
import { sum } from '../../company/by';
import { addMonths, spanOf } from '../../company/calendar';
import { type Line, total } from '../../company/ledger';
import { productOf } from '../../company/products';
import { above, type Level, type Person } from '../../people';
import { monthAt } from '../../sampleTime';
import { isCredited } from '../../targets/settings';
import { growthOf, inMoney, iqd, seriesOf, shareOf } from '../blocks';
import { salesSettings } from '../settings';
import {
  before,
  channelLines,
  type ChannelSlice,
  figuresOf,
  type Grouping,
  groupsOf,
  inMonths,
  ranked,
} from './channelSlice';
import { onPace, paceOf, progressOf, type Share, sharesOf } from './standing';

/** Rows with their share of the list, and their change against the period before. */
export function comparedRows(
  slice: ChannelSlice,
  lines: readonly Line[],
  grouping: Grouping,
  more?: (own: readonly Line[], key: string) => object,
) {
  // The earlier groups are read once for the whole list and then looked up by key. Groups that
  // sold only in the earlier period get no row.
  const [all, earlier] = [total(lines), groupsOf(slice, channelLines(before(slice)), grouping)];
  return ranked(slice, lines, grouping, (own, key) => {
    // A group that is new in this period is compared with the total of an empty list.
    const [now, then] = [total(own), total(earlier.get(key) ?? [])];
    return {
      prior_pieces: then.pieces,
      prior_pharmacies: then.pharmacies,
      ...shareOf(slice, now, all),
      ...growthOf(slice, now, then),
      ...more?.(own, key),
    };
  });
}

/** Every product that was sold or has a target. */
export function skuRows(
  slice: ChannelSlice,
  lines: readonly Line[],
  shares: readonly Share[],
  person?: Person,
  more?: (own: readonly Line[]) => object,
) {
  const { state, months } = slice;
  // Stays falsy without a person or when the person is not credited, and then alpha_pieces is left
  // out instead of shown as 0. There is one lookup for each month, made once and used for all
  // products.
  const credited =
    person && isCredited(state, person) && months.map((month) => creditedPieces(state, person, spanOf(month)));
  const aimOf = (sku: string) => ({
    ...progressOf(shares.filter((share) => share.sku === sku)),
    ...(credited && { alpha_pieces: sum(credited, (piecesOf) => piecesOf(sku)) }),
  });
  // The fields from `more` are spread last, so they win over the others.
  const sold = comparedRows(slice, lines, 'sku', (own, sku) => ({
    ...aimOf(sku),
    ...inMoney(slice, { value: iqd(total(own).net) }),
    ...more?.(own),
  }));
  // Several shares can name the same product, so the Set keeps it from being listed twice.
  const unsold = [...new Set(shares.map(({ sku }) => sku))].filter((sku) => !sold.some(({ key }) => key === sku));
  // Unsold products follow the ranked ones and carry no comparison with the period before.
  return [
    ...sold,
    ...unsold.map((sku) => Object.assign({ sku_code: sku, name: productOf(sku).name, pieces: 0 }, aimOf(sku))),
  ];
}

/**
 * The first person of that level among those above; undefined when there is none, which repRows
 * turns into null.
 */
const chiefOf = ({ people }: State, person: Person, level: Level) =>
  above(people, person).find((each) => each.level === level);

export function repRows(slice: ChannelSlice, lines: readonly Line[], shares: readonly Share[]) {
  const sold = comparedRows(slice, lines, 'seller');
  // Goes by the sellers of the slice and not by the ranking, so the rows keep the order of
  // slice.sellers.
  return slice.sellers.flatMap((person) => {
    const [own, row] = [shares.filter(({ seller }) => seller === person.id), sold.find(({ key }) => key === person.id)];
    // A person needs a sales account and either sales or a target. One with a target alone gets
    // the figures of an empty list.
    if (!hasSalesAccount(person) || (!row && own.length === 0)) return [];
    return {
      employee_id: person.id,
      name: person.name,
      ...(row ?? figuresOf(slice, [])),
      ...progressOf(own),
      expected_pct: paceOf(slice, own),
      on_pace: onPace(slice, own),
      team_label: person.team,
      team_leader_id: chiefOf(slice.state, person, 'team_leader')?.id ?? null,
      supervisor_id: chiefOf(slice.state, person, 'supervisor')?.id ?? null,
    };
  });
}

export function monthRows(slice: ChannelSlice) {
  const { state } = slice;
  return seriesOf(slice).map((period) => {
    const month = inMonths(slice, [period]);
    // The same month a year earlier, so 2025-03 is set against 2024-03.
    const [now, last] = [total(channelLines(month)), total(channelLines(inMonths(slice, [addMonths(period, -12)])))];
    // The shares are read for this one month, so the target is not that of the whole period.
    const { target_pieces, pieces_pct } = progressOf(sharesOf(month));
    return Object.assign(
      {
        period,
        month: Number(period.slice(5)),
        ghost: period > monthAt(state),
        pieces: now.pieces,
        ly_pieces: last.pieces,
      },
      inMoney(slice, { net: iqd(now.net), ly_net: iqd(last.net) }),
      salesSettings(state).teamTargets
        ? { team_target_pieces: target_pieces, team_pieces_pct: pieces_pct }
        : { target_pieces, pieces_pct },
    );
  });
}
