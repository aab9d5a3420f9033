import { Pressable } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName;
  label: string;
  onPress: () => void;
}

/** A round button in the header of a read screen. */
export function IconButton({ icon, label, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={6}
      onPress={onPress}
      style={pressDim(0.7, {
        width: 44,
        height: 44,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: 22,
        backgroundColor: tokens.surfaces.card,
        boxShadow: tokens.flatShadow.hair,
      })}
    >
      <PulseIcon name={icon} size={19} color={tokens.textColors.primary} />
    </Pressable>
  );
}
