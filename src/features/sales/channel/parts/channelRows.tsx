import type { ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { type PharmacyRow, PharmacyRowCell } from '@/ui/read/sales/PharmacyRowCell';
import { type RepGroup, RepGroupCell } from '@/ui/read/sales/RepGroupCell';
import { type RepRow, RepRowCell } from '@/ui/read/sales/RepRowCell';

import { barsVM } from '../../bi/barsVM';
import { type BiRow, cardRow } from '../../bi/biRows';
import { MonthsCard } from '../../bi/MonthsCard';
import type { BiBase } from '../../bi/useBiBase';
import type { VendaroMonthRow } from '../../channelTabs';
import type { FigureContext } from '../../figureContext';
import { asMonthlyRows } from '../model/asMonthlyRows';

/** Slices of one card. */
export const sliceRows = <Item extends { readonly key: string }>(
  prefix: string,
  list: readonly Item[],
  draw: (item: Item, place: { first: boolean; last: boolean }) => ReturnType<BiRow['node']>,
): BiRow[] =>
  list.map((item, at) => {
    const [key, last] = [`${prefix}:${item.key}`, at === list.length - 1];
    const node = () => draw(item, { first: at === 0, last });
    return last ? cardRow(key, node) : { key, node };
  });

/** Under a title, which goes when there are none. */
export const titled = (title: BiRow, rows: readonly BiRow[]): BiRow[] => (rows.length > 0 ? [title, ...rows] : []);

export const repRows = (rows: readonly RepRow[], onPress: (target: string) => void): BiRow[] =>
  sliceRows('reps:f', rows, (row, place) => <RepRowCell row={row} {...place} onPress={onPress} />);

export const pharmacyRows = (
  prefix: string,
  rows: readonly PharmacyRow[],
  onPress: (target: string) => void,
): BiRow[] => sliceRows(prefix, rows, (row, place) => <PharmacyRowCell row={row} {...place} onPress={onPress} />);

/** None for a single chip. */
export const chipRows = <Key extends string>(
  prefix: string,
  chips: readonly { key: Key; label: string }[],
  current: string,
  onSelect: (key: Key) => void,
): BiRow[] =>
  chips.length > 1
    ? [
        cardRow(`${prefix}:chips`, () => (
          <FlatChipRow
            chips={chips.map(({ key, label }) => ({ key, label, selected: key === current }))}
            onSelect={onSelect}
          />
        )),
      ]
    : [];

export const sortChips = <Key extends KeyAfter<'sales.mrd_sort_'>>(
  ctx: ViewContext,
  keys: readonly Key[],
  money: boolean,
) => keys.filter((key) => money || key !== 'value').map((key) => ({ key, label: ctx.t(`sales.mrd_sort_${key}`) }));

/** The order by value goes with the dinars. */
export const sortInForce = <Key extends string>(sort: Key, money: boolean): Key | 'pieces' =>
  sort === 'value' && !money ? 'pieces' : sort;

export function monthsRows(
  ctx: FigureContext,
  { s: { period }, figures: { money } }: BiBase,
  rows: readonly VendaroMonthRow[],
): BiRow[] {
  const vm = barsVM(ctx, { rows: asMonthlyRows(rows), period, money });
  return vm.bars.length > 0 ? [cardRow('months', () => <MonthsCard vm={vm} />)] : [];
}

const INDENT = 22;

interface TreeHands {
  readonly onToggle: (group: RepGroup) => void;
  readonly openRep: string | null;
  readonly onRep: (key: string) => void;
  /** What the open representative unfolds into. */
  readonly skus: (rep: RepRow, indent: number, last: boolean) => ReturnType<BiRow['node']>;
}

/** Depth first: a group, and in an open one its teams before its own representatives. */
export function repTreeRows(groups: readonly RepGroup[], { onToggle, openRep, onRep, skus }: TreeHands): BiRow[] {
  type Entry = { readonly key: string; readonly indent: number } & ({ group: RepGroup } | { rep: RepRow });
  const walk = (group: RepGroup, indent: number): Entry[] => [
    { key: group.key, group, indent },
    ...(group.open ? group.teams.flatMap((team) => walk(team, indent + INDENT)) : []),
    ...(group.open ? group.reps.map((rep) => ({ key: `rep:${rep.key}`, rep, indent: indent + INDENT })) : []),
  ];
  return sliceRows(
    'tree',
    groups.flatMap((group) => walk(group, 0)),
    ({ indent, ...entry }, { first, last }) => {
      if ('group' in entry)
        return (
          <RepGroupCell
            row={entry.group}
            first={first}
            last={last}
            indent={indent}
            onToggle={() => onToggle(entry.group)}
          />
        );
      const isOpen = entry.rep.key === openRep;
      return (
        <>
          <RepRowCell
            row={entry.rep}
            first={first}
            last={last && !isOpen}
            indent={indent}
            onPress={() => onRep(entry.rep.key)}
          />
          {isOpen && skus(entry.rep, indent, last)}
        </>
      );
    },
  );
}
