import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Pressed } from '@/ui/read/cells/Pressed';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { TrainingIcon } from '../../kit/TrainingIcon';

export type Open = (target: string) => void;

interface TapProps {
  target: string | null;
  onOpen: Open;
  /** What the cell says as a whole. */
  label: string;
  children: ReactNode;
}

/** A cell that opens its target. Without one it only tells. */
export const Tap = ({ children, ...tap }: TapProps) => (
  <Pressed {...tap}>{(pressed) => <View style={pressed && { opacity: 0.8 }}>{children}</View>}</Pressed>
);

/** The assigner's note. */
export const NoteLine = ({ text, color = tokens.textColors.secondary }: { text: string | null; color?: string }) =>
  text ? (
    <Text variant="caption" weight="regular" numberOfLines={3} style={{ color }}>
      {text}
    </Text>
  ) : null;

export const Chev = () => <TrainingIcon name="chevron" size={18} color={tokens.textColors.tertiary} />;
