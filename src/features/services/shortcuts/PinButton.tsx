import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { Press } from '@/ui/button/Press';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  on: boolean;
  label: string;
  onPress: () => void;
}

/** Puts something on Today, and takes it away again. */
export function PinButton({ on, label, onPress }: Props) {
  return (
    <Press accessibilityLabel={label} selected={on} hitSlop={6} onPress={onPress} dim={0.6} style={styles.button}>
      <PinGlyph on={on} />
    </Press>
  );
}

function PinGlyph({ on }: { on: boolean }) {
  const color = on ? tokens.surfaces.brandRed : tokens.textColors.tertiary;
  const line = { stroke: color, strokeWidth: 1.8, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={20} height={20} viewBox="0 0 24 24">
      <Path d="M8.5 3.5h7l-1 6.2 3.5 3.8H6l3.5-3.8z" fill={on ? color : 'none'} {...line} />
      <Path d="M12 13.5v7" {...line} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
