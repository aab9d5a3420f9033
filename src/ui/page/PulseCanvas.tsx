import { StyleSheet, View } from 'react-native';

import { gradient } from '@/platform/gradient';
import { useFinish } from '@/ui/theme/finish';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const { canvas, sunken, ivoryDeep } = tokens.surfaces;

/** Light on warm paper: red from the upper right, blue from the upper left, stone below, in Arabic as in English. */
const PAPER = gradient(
  [
    'radial-gradient(120% 42% at 105% -4%, rgba(227,6,19,0.06) 0%, rgba(227,6,19,0) 62%)',
    'radial-gradient(90% 38% at -10% 14%, rgba(118,183,210,0.2) 0%, rgba(118,183,210,0) 70%)',
    'radial-gradient(100% 40% at 60% 58%, rgba(201,183,156,0.2) 0%, rgba(201,183,156,0) 72%)',
    `linear-gradient(180deg, ${canvas} 0%, ${sunken} 70%, ${ivoryDeep} 100%)`,
  ].join(', '),
);

/** The page under a screen's content. */
export function PulseCanvas() {
  const { flat } = useFinish();
  const look = flat ? { backgroundColor: tokens.flat.surfaceFlat } : [{ backgroundColor: canvas }, PAPER];
  return <View {...hidden()} style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }, look]} />;
}
