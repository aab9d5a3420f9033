import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { rowAffordance } from '@/ui/list/Row';

interface Props {
  target: string | null | undefined;
  onOpen: (target: string) => void;
  /** What the row says as a whole. */
  label: string;
  children: (pressed: boolean) => ReactNode;
}

/** A row that opens its target, or only tells what it has to say. */
export function Pressed({ target, onOpen, label, children }: Props) {
  if (!target || !rowAffordance(target).pressable) {
    return (
      <View accessible accessibilityLabel={label}>
        {children(false)}
      </View>
    );
  }
  return (
    <Press accessibilityLabel={label} onPress={() => onOpen(target)}>
      {({ pressed }) => children(pressed)}
    </Press>
  );
}
