import { Pressable } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  onPress: () => void;
  accessibilityLabel: string;
  disabled?: boolean;
}

const SHADOW = 'inset 0 0 0 1px rgba(23,24,27,0.08), 0 1px 1px rgba(64,44,20,0.04), 0 6px 12px -8px rgba(64,44,20,0.3)';

/** A round button with a glyph alone. It answers to touches on a square of 52 in both finishes. */
export function RoundIcon({ icon, onPress, accessibilityLabel, disabled = false }: Props) {
  const { flat } = useFinish();
  const size = flat ? 42 : 44;
  const pressedFill = flat ? tokens.flat.surfaceFlat : tokens.surfaces.canvas;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      onPress={onPress}
      hitSlop={(52 - size) / 2}
      style={({ pressed }) => ({
        width: size,
        height: size,
        borderRadius: size / 2,
        alignItems: 'center',
        justifyContent: 'center',
        opacity: disabled ? 0.4 : 1,
        backgroundColor: pressed ? pressedFill : tokens.surfaces.card,
        boxShadow: flat ? tokens.flatShadow.hair : SHADOW,
      })}
    >
      <PulseIcon name={icon} size={20} color={flat ? tokens.flat.charcoal : tokens.textColors.primary} />
    </Pressable>
  );
}
