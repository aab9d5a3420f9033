import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

const VARIANTS = {
  attention: {
    start: '#FBF3E4',
    end: '#F5E8CF',
    border: 'rgba(216,154,43,0.30)',
    ink: tokens.textColors.warningInk,
    glyph: 'alert',
    role: 'alert',
  },
  offline: {
    start: '#F3EEE6',
    end: '#ECE5DA',
    border: 'rgba(90,76,56,0.16)',
    ink: tokens.textColors.offlineInk,
    glyph: 'wifioff',
    role: undefined,
  },
} as const;

interface Props {
  variant: keyof typeof VARIANTS;
  text: string;
  icon?: IconName;
  /** Stands below the text. */
  children?: ReactNode;
}

/** A strip on top of a page: something needs care, or the phone is offline. */
export function StatusBanner({ variant, text, icon, children }: Props) {
  const { start, end, border, ink, glyph, role } = VARIANTS[variant];
  const stops = [
    { offset: 0, color: start },
    { offset: 1, color: end },
  ];
  return (
    <View
      accessibilityLiveRegion="polite"
      accessibilityRole={role}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: 10,
        minHeight: 48,
        paddingVertical: 9,
        paddingHorizontal: 13,
        borderRadius: 18,
        borderWidth: 1,
        borderColor: border,
        backgroundColor: end,
      }}
    >
      <GradientFill stops={stops} radius={17} />
      <PulseIcon name={icon ?? glyph} size={18} color={ink} />
      <View style={{ flex: 1, gap: 4 }}>
        <Text variant="label" style={{ color: ink }}>
          {text}
        </Text>
        {children}
      </View>
    </View>
  );
}
