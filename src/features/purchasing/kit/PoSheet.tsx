/*
 * Gives sheets one look, with a header made from the title and a padded, scrolling body. The title
 * also serves as the accessibility label, while visibility, closing and the footer pass through to
 * PulseSheet untouched.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { View } from 'react-native';

import { PulseSheet } from '@/ui/sheet/PulseSheet';

import { box } from './look';
import { PoText } from './PoText';

interface Props {
  visible: boolean;
  title: string;
  onClose: () => void;
  onClosed?: () => void;
  footer?: ReactNode;
}

/** What it holds is mounted anew at each opening. */
export function PoSheet({ title, children, ...sheet }: PropsWithChildren<Props>) {
  const header = (
    <PoText accessibilityRole="header" variant="sheetTitle">
      {title}
    </PoText>
  );
  return (
    <PulseSheet {...sheet} scroll persistTaps accessibilityLabel={title} header={header}>
      <View style={box.sheet}>{children}</View>
    </PulseSheet>
  );
}
