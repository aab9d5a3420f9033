import type { ViewContext } from '@/core/format/viewContext';
import type { IconName } from '@/ui/icon/glyphs';

export interface HeaderChip {
  readonly tone: 'stone' | 'blue';
  readonly icon: IconName;
  readonly text: string;
  /** For where the text has no room. */
  readonly short?: string;
}

export const lockHeaderChip = ({ t }: ViewContext): HeaderChip => ({
  tone: 'stone',
  icon: 'lock',
  text: t('payroll.locks_5_minutes_after_you_leave'),
  short: t('payroll.locks_when_you_leave'),
});

export const BAR_GAP = 12;
const BACK_WIDTH = 44;
/** The largest share of the bar that a chip beside the title may take. */
const CHIP_INLINE_MAX = 0.62;

/** In points. `avail` is the bar without its back button. */
export type Measures = Partial<Record<'avail' | 'title' | 'full' | 'short', number>>;

/** Beside the title where one of its texts fits, else on a row below. Null until all is measured. */
export function chipLayout(chip: HeaderChip, { avail, title, full, short }: Measures) {
  if (!avail || title === undefined || full === undefined || (chip.short && short === undefined)) return null;
  const fits = (width: number) =>
    width <= (avail + BACK_WIDTH + BAR_GAP) * CHIP_INLINE_MAX && title + BAR_GAP + width <= avail;
  if (fits(full)) return { isInline: true, text: chip.text };
  if (chip.short && short !== undefined && fits(short)) return { isInline: true, text: chip.short };
  return { isInline: false, text: full <= avail ? chip.text : (chip.short ?? chip.text) };
}
