import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Write } from '@/core/feature/useWrite';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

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
  write?: Pick<Write, 'busy' | 'notice'>;
  /** Stays in view above the button. */
  summary?: ReactNode;
}

/** The frame of every sheet. */
export function Shell({ title, button, onSubmit, disabled, write, summary, children, ...sheet }: Props) {
  return (
    <PulseSheet
      {...sheet}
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
          {write?.notice && <ErrorLine text={write.notice} />}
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
