import type { ReactNode } from 'react';
import { View } from 'react-native';

import { RoundBack } from '@/ui/button/RoundBack';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

export interface TitleBarProps {
  title?: string;
  onBack?: () => void;
  backLabel?: string;
  /** The screen's own action or chip, at the end side. */
  trailing?: ReactNode;
}

/** The top row of a screen. Without a way back it is a first page, and its title is large. */
export function TitleBar({ title, onBack, backLabel = '', trailing }: TitleBarProps) {
  const { flat } = useFinish();
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: 12,
        minHeight: 52,
        marginTop: 4,
        marginBottom: flat ? 8 : 0,
      }}
    >
      {onBack && <RoundBack onPress={onBack} accessibilityLabel={backLabel} />}
      <Text
        variant={onBack ? 'barTitle' : 'display'}
        accessibilityRole="header"
        numberOfLines={1}
        style={{ flex: 1, color: tokens.textColors.primary }}
      >
        {title}
      </Text>
      {trailing}
    </View>
  );
}
