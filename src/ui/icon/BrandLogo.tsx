import { View } from 'react-native';
import { SvgXml } from 'react-native-svg';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { logoSvg } from './logo';

export const BRAND_LOGO_ASPECT = 1.841726618705036;

const XML = logoSvg(tokens.brand.red, tokens.textColors.primary);

/** Screen readers name it only when it has a label. */
export function BrandLogo({ height, accessibilityLabel }: { height: number; accessibilityLabel?: string }) {
  const width = Math.round(height * BRAND_LOGO_ASPECT);
  const spoken = accessibilityLabel
    ? ({ accessible: true, accessibilityRole: 'image', accessibilityLabel } as const)
    : hidden();
  return (
    <View {...spoken} style={{ width, height }}>
      <SvgXml xml={XML} width={width} height={height} />
    </View>
  );
}
