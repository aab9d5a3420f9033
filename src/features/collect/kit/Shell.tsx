import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TextKey } from '@/core/lang/i18n';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Err } from './captions';
import { Column } from './layout';

export interface SheetProps {
  visible: boolean;
  onClose: () => void;
  onClosed?: () => void;
}

interface Props extends SheetProps, PropsWithChildren {
  title: string;
  button: string;
  onSubmit: () => void;
  disabled?: boolean;
  write?: { readonly busy: boolean; readonly error: TextKey | null };
  /** Stays in view above the button. */
  summary?: ReactNode;
}

const stay = () => undefined;

/** The frame of every sheet. It stays open while its write runs: a sender that is gone would never hear the answer. */
export function Shell({ title, button, onSubmit, disabled, write, summary, onClose, children, ...sheet }: Props) {
  return (
    <PulseSheet
      {...sheet}
      onClose={write?.busy ? stay : onClose}
      accessibilityLabel={title}
      scroll
      persistTaps
      avoidKeyboard
      header={
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      }
      footer={
        <Column>
          {summary}
          <Err of={write?.error ?? null} />
          <PulseCta label={button} onPress={onSubmit} busy={write?.busy} disabled={disabled} />
        </Column>
      }
    >
      <View style={styles.body}>{children}</View>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  body: { gap: 14, paddingHorizontal: 20, paddingBottom: 8 },
});
