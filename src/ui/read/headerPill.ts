import type { ViewStyle } from 'react-native';

import type { ChipSkin } from '@/ui/form/Chip';
import { tokens } from '@/ui/theme/tokens';

/** The shape of the buttons in the header of a read screen. */
export const headerPill: ViewStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 7,
  minHeight: 36,
  paddingHorizontal: 14,
  borderRadius: 18,
  backgroundColor: tokens.surfaces.card,
  boxShadow: tokens.flatShadow.hair,
};

export const HEADER_CHIP: ChipSkin = {
  lines: 1,
  rest: { box: headerPill, text: { fontSize: 13, color: tokens.textColors.primary } },
};
