import type { Capability } from '@/features/sales/capabilities';
import type { IconName } from '@/ui/icon/glyphs';
import type { TileTone } from '@/ui/theme/tones';

export type SheetId = 'summary' | 'reps' | 'products' | 'provinces';
/** What a report about one thing needs to be told. */
export type RequiredPick = 'rep' | 'product' | 'area';

interface Kind {
  readonly sheets: readonly SheetId[];
  readonly pick: RequiredPick | null;
  readonly needs: Capability;
  /** It holds dinars, for those who may see them. */
  readonly money: boolean;
  readonly icon: IconName;
  readonly tone: TileTone;
}

const CHANNEL = { needs: 'sales.vendaro', tone: 'green' } as const;
const DRILL = { sheets: ['summary'], needs: 'sales.vendaro.drill', tone: 'green', money: false } as const;

/** The reports in the order in which they are offered, each with its sheets in the order of the workbook. */
export const REPORTS = {
  vendaro: { ...CHANNEL, sheets: ['summary', 'reps', 'products', 'provinces'], pick: null, icon: 'chart', money: true },
  vendaro_rep: { ...CHANNEL, sheets: ['summary', 'products'], pick: 'rep', icon: 'users', money: true },
  vendaro_product: { ...DRILL, pick: 'product', icon: 'box' },
  vendaro_region: { ...DRILL, pick: 'area', icon: 'grid' },
  alpha: {
    sheets: ['summary', 'products'],
    pick: null,
    needs: 'sales.alpha',
    tone: 'trust',
    icon: 'grid',
    money: true,
  },
} as const satisfies Record<string, Kind>;

export type ReportKind = keyof typeof REPORTS;
export const REPORT_KINDS = Object.keys(REPORTS) as readonly ReportKind[];

export const isReportKind = (value: unknown): value is ReportKind => REPORT_KINDS.some((kind) => kind === value);
export const sheetsOf = (kind: ReportKind): readonly SheetId[] => REPORTS[kind].sheets;
export const requiredPick = (kind: ReportKind): RequiredPick | null => REPORTS[kind].pick;

/** The provinces' sheet is long, so it has to be asked for. */
export const defaultSections = (kind: ReportKind): SheetId[] => sheetsOf(kind).filter((id) => id !== 'provinces');
