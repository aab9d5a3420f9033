import type { TrendBar } from '@/ui/chart/Bars';
import type { IconName } from '@/ui/icon/glyphs';
import type { PillTone } from '@/ui/theme/tones';

import type { CompareItem } from './CompareCell';
import type { KpiFigure } from './Kpis';
import type { Meter } from './MeterView';
import type { NavRow } from './NavCell';
import type { QuarterCard } from './QuarterView';
import type { RankRow } from './RankCell';
import type { SalesCard } from './SalesCardView';
import type { SameDaysCard } from './SameDaysView';
import type { SkuRow } from './SkuCell';
import type { SplitCard } from './SplitView';
import type { TableRow } from './TableRowCell';

/** A short word on a coloured ground. Without a tone, or with one that no pill knows, it is neutral. */
export interface ToneText {
  readonly text: string;
  readonly tone: PillTone | null;
}

/** What a row leads to: a path of the app. Null leads nowhere. */
export type Target = string | null;

/** A row among others of its section. */
export interface Placed<Row> {
  readonly row: Row;
  readonly first: boolean;
  readonly last: boolean;
}

/** What each kind of item carries besides its type and key. */
export interface ItemFields {
  kpis: { readonly cols: 2 | 3; readonly tiles: readonly KpiFigure[] };
  bars: {
    readonly bars: readonly TrendBar[];
    readonly a11y: string;
    readonly note: string | null;
    readonly targetLine?: string | null;
  };
  rank: Placed<RankRow>;
  sku: Placed<SkuRow>;
  nav: Placed<NavRow>;
  trow: Placed<TableRow>;
  chips: { readonly name: string; readonly chips: readonly ChipChoice[] };
  card: { readonly card: SalesCard };
  meter: { readonly meter: Meter };
  quarter: { readonly card: QuarterCard };
  sameDays: { readonly card: SameDaysCard };
  split: { readonly card: SplitCard };
  compare: CompareItem;
  note: { readonly icon: IconName | 'scope'; readonly text: string; readonly sub?: string | null };
  rule: { readonly text: string; readonly mark?: 'pace' | 'line' | null };
  alert: { readonly text: string };
  section: { readonly title: string; readonly link: { readonly label: string; readonly target: string } | null };
  meta: { readonly text: string };
  centre: {
    readonly icon: IconName;
    readonly title: string;
    readonly body: string | null;
    readonly action?: { readonly label: string; readonly id: string } | null;
  };
  ghost: { readonly label: string; readonly icon: IconName | 'sync'; readonly id: string; readonly target?: Target };
  gap: unknown;
}

export interface ChipChoice {
  readonly value: string;
  readonly label: string;
  readonly selected: boolean;
}

export type ItemType = keyof ItemFields;
export type ItemOf<Type extends ItemType> = { readonly type: Type; readonly key: string } & ItemFields[Type];
/** One entry of a read screen's list. Texts, numbers and tones are ready: the renderers only draw. */
export type ReadItem = { [Type in ItemType]: ItemOf<Type> }[ItemType];

/** The kinds that stand in runs of rows. */
export type RowType = 'rank' | 'sku' | 'nav' | 'trow';

/** What the items of a list report. A screen gives the same record as long as it can, or every row draws again. */
export interface ItemHandlers {
  open: (target: string) => void;
  chip: (name: string, value: string) => void;
  action: (id: string) => void;
  toggle: (key: string) => void;
}
