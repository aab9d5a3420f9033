import type { ReactNode } from 'react';

import { haptics } from '@/platform/haptics/haptics';

import { IconRow } from './IconRow';

interface Props {
  title: string;
  sub?: string | null;
  selected: boolean;
  disabled?: boolean;
  /** A mark at the end; `says` tells it in words. */
  end?: ReactNode;
  says?: string | null;
  onPress: () => void;
}

/** One of several that can be chosen together. */
export function CheckRow({ selected, disabled, onPress, ...words }: Props) {
  function press(): void {
    haptics.play('selection');
    onPress();
  }
  return (
    <IconRow
      {...words}
      role="checkbox"
      lines={1}
      icon={selected ? 'checkmark-circle' : 'radio-button-off'}
      tone={selected ? 'green' : 'gray'}
      selected={selected}
      disabled={disabled}
      style={disabled && { opacity: 0.5 }}
      onPress={press}
    />
  );
}
