import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PulseSheet } from './PulseSheet';
import { SheetBody } from './SheetBody';

export interface QuestionSheetProps {
  visible: boolean;
  title: string;
  body?: string | null;
  onClose: () => void;
  onClosed?: () => void;
  /** For one with an input in it. */
  avoidKeyboard?: boolean;
  /** Stays in sight below a long body. */
  footer?: ReactNode;
}

/** A title, some words, and below them the buttons. */
export function QuestionSheet({ title, body, children, ...sheet }: QuestionSheetProps & { children: ReactNode }) {
  return (
    <PulseSheet scroll persistTaps accessibilityLabel={title} {...sheet}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {body ? (
          <Text variant="para" style={styles.body}>
            {body}
          </Text>
        ) : null}
        {children}
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary, marginBottom: 6 },
});
