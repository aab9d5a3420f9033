import { use } from 'react';
import { Pressable } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { InSheet, useOnceRead } from '@/ui/sheet/useOnceRead';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { ghostRing, innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  icon?: IconName;
  disabled?: boolean;
  danger?: boolean;
  /** As that of `PulseCta`. */
  decides?: boolean;
}

/** The white second button. Disabled it looks the same: it only ignores presses and says so to screen readers. */
export function GhostButton({ label, onPress, icon, disabled = false, danger = false, decides = false }: Props) {
  const { flat } = useFinish();
  const unread = useOnceRead((use(InSheet) && danger) || decides);
  const ink = danger ? tokens.textColors.redInk : tokens.textColors.primary;
  const pressedFill = flat ? tokens.flat.surfaceFlat : tokens.surfaces.canvas;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => ({
        minHeight: flat ? 52 : 48,
        borderRadius: flat ? 18 : 24,
        gap: 8,
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: pressed ? pressedFill : tokens.surfaces.card,
        ...(flat ? innerRing(1, tokens.flat.hairFlat, { x: 20, y: 8 }) : ghostRing({ x: 18, y: 8 })),
        ...unread,
      })}
    >
      {icon && <PulseIcon name={icon} size={18} color={ink} />}
      <Text
        variant="body"
        weight={flat ? 'bold' : 'semibold'}
        style={{ color: ink, textAlign: 'center', flexShrink: 1 }}
      >
        {label}
      </Text>
    </Pressable>
  );
}
