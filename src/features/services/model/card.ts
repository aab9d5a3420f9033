import { type HubRow, item } from '@/core/feature/area';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { ServicesLinks } from '@/features/requests/links';
import type { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

export type CardTone = keyof typeof tokens.tileGradient;

export interface Action {
  readonly label: string;
  readonly target: string;
}

/** A service as the tab draws it. */
export interface HubCard extends Omit<HubRow, 'tone' | 'crm'> {
  readonly tone: CardTone;
  /** All that a search looks at. */
  readonly search: string;
  /** The card stands for several pages, and asks which. */
  readonly chooser?: { readonly cancel: string; readonly options: readonly Action[] };
}

export const CARD_META_LINES = 2;

// red is for what one has to act on, and a service only waits to be opened
const TONES: Readonly<Record<TileTone, CardTone>> = {
  trust: 'trust',
  stone: 'trust',
  blue: 'sky',
  green: 'green',
  amber: 'amber',
  red: 'amber',
};

export const card = ({ key, icon, tone, title, meta, target }: HubRow): HubCard => ({
  key,
  icon,
  tone: TONES[tone],
  title,
  meta,
  target,
  search: [title, meta].filter(Boolean).join(' '),
});

export const byKey = (rows: readonly HubRow[], key: string): HubRow | undefined => rows.find((row) => row.key === key);

const COMBINED = 'payslips_documents';

/** Payslips and documents as one row. */
export function payslipsDocs(ctx: ViewContext, tiles: readonly HubRow[], links: ServicesLinks): readonly HubRow[] {
  const meta = links.payslips && byKey(tiles, 'payslips')?.meta;
  const target = links.payslips ?? links.documents;
  return item(ctx, {
    key: COMBINED,
    icon: 'wallet',
    tone: 'green',
    title: 'services.payslips_and_documents',
    target,
    meta,
  });
}

export function chooserCard(ctx: ViewContext, row: HubRow, { payslips, documents }: ServicesLinks): HubCard {
  const [first, second, cancel] = (['services.payslips', 'today.documents', 'common.cancel'] as const).map((key) =>
    tx(ctx, key),
  );
  if (row.key !== COMBINED || !payslips || !documents || !first || !second || !cancel) return card(row);
  const options = [
    { label: first, target: payslips },
    { label: second, target: documents },
  ];
  return { ...card(row), chooser: { cancel, options } };
}

/** `alert` puts a question to the employee. */
export function openCard(
  { title, target, chooser }: HubCard,
  open: (route: string) => void,
  alert: (question: Question) => void,
): void {
  if (!chooser) return open(target);
  const options = chooser.options.map((option) => ({ label: option.label, choose: () => open(option.target) }));
  alert({ title, options, cancel: chooser.cancel });
}

export interface Question {
  readonly title: string;
  readonly options: readonly { readonly label: string; readonly choose: () => void }[];
  readonly cancel: string;
}
