import { View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import { Press } from '@/ui/button/Press';

import type { QrVM } from '../model/cardVM';

/** Dark on white and never mirrored. Every module is the same whole number of points wide. */
export function QrCode({ qr, size, onPress }: { qr: QrVM; size: number; onPress?: () => void }) {
  const side = qr.box * Math.max(1, Math.floor(size / qr.box));
  const drawing = (
    <Svg width={side} height={side} viewBox={`0 0 ${qr.box} ${qr.box}`}>
      <Rect width={qr.box} height={qr.box} rx={2} fill="#FFFFFF" />
      <Path d={qr.path} fill="#17181B" />
    </Svg>
  );
  return onPress ? (
    <Press accessibilityLabel={qr.a11y} onPress={onPress}>
      {drawing}
    </Press>
  ) : (
    <View accessible accessibilityRole="image" accessibilityLabel={qr.a11y}>
      {drawing}
    </View>
  );
}
