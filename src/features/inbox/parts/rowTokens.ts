import type { PressableProps } from 'react-native';

import { chipA11y as optionA11y } from '@/ui/form/chipA11y';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import type { RowTone } from '../model/notice';

export { rowAffordance } from '@/ui/list/Row';

/** From the start edge to the end edge. */
export const BTN2_ORDER = ['reject', 'approve'] as const;

export const GROUP_LABEL_INK = tokens.textColors.secondary;
export const OVERDUE_LABEL_INK = tokens.textColors.warningInk;
export const CHIP_COUNT_INK = tokens.textColors.secondary;
export const CHIP = { height: 36, padX: 14, radius: 18 } as const;
export const UNREAD_DOT = { size: 8, fill: tokens.brand.red } as const;

export const TONE_TILE: Readonly<Record<RowTone, TileTone>> = {
  amber: 'amber',
  stone: 'stone',
  green: 'green',
  red: 'red',
  blue: 'blue',
};

export const chipA11y = (label: string, count: number, on: boolean): PressableProps =>
  optionA11y(`${label} ${count}`, on);
