import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { personInitials } from '../model/personInitials';

const [light, dark] = tokens.tileGradient.trust;
const FILL = [
  { offset: 0, color: light },
  { offset: 1, color: dark },
];
const ink = tokens.textColors.onFill;

interface Props {
  name: string;
  size: number;
  busy?: boolean;
}

/** Stands beside a name, so screen readers pass it by. */
export function InitialsAvatar({ name, size, busy = false }: Props) {
  return (
    <View {...hidden()} style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}>
      <GradientFill stops={FILL} angle={160} radius={size / 2} />
      {busy ? (
        <ActivityIndicator color={ink} />
      ) : (
        <Text fixed variant="bodyLarge" style={{ color: ink }}>
          {personInitials(name)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', backgroundColor: dark },
});
