import type { PropsWithChildren } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

const RAISED = [tokens.shadow.rim, '0 0 0 1px rgba(255,255,255,0.7)', tokens.shadow.lift1].join(', ');

/** A white card. It has no padding of its own. */
export function PulseCard({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
  const { flat } = useFinish();
  const boxShadow = flat ? tokens.flatShadow.hair : RAISED;
  return (
    <View style={[{ borderRadius: 22, backgroundColor: tokens.surfaces.card, boxShadow }, style]}>{children}</View>
  );
}
