import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { NoteLine } from '@/ui/status/NoteLine';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { endTyping } from '../../kit/endTyping';
import type { SheetCta } from '../model/sheetsVM';

interface Props {
  visible: boolean;
  title: string;
  subtitle: string;
  cancel: string;
  cta: SheetCta;
  /** Puts the change aside for review. */
  onReview: () => void;
  onClose: () => void;
  /** The sheet is gone, and its change waits for review. */
  onReviewed: () => void;
  children: ReactNode;
}

/** The frame of a change for the whole team. It ends in a review. */
export function OperationSheet({ visible, title, subtitle, cancel, cta, children, ...on }: Props) {
  const goesOn = useRef(false);
  function review(): void {
    if (endTyping()) return;
    goesOn.current = true;
    on.onReview();
    on.onClose();
  }
  function closed(): void {
    if (goesOn.current) on.onReviewed();
    goesOn.current = false;
  }
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={visible}
      accessibilityLabel={title}
      onClose={on.onClose}
      onClosed={closed}
      header={
        <View style={styles.head}>
          <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text variant="meta" style={styles.subtitle}>
            {subtitle}
          </Text>
        </View>
      }
      footer={
        <View style={styles.foot}>
          {cta.note && <NoteLine center text={cta.note} />}
          <PulseCta label={cta.label} disabled={cta.disabled} onPress={review} />
          <GhostButton label={cancel} onPress={on.onClose} />
        </View>
      }
    >
      <SheetBody>{children}</SheetBody>
    </PulseSheet>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  head: { gap: 2 },
  title: { color: textColors.primary },
  subtitle: { color: textColors.secondary },
  foot: { gap: 8 },
});
