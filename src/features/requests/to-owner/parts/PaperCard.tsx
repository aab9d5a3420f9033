/*
 * Offers a paper as a PDF or for printing, through two buttons that are enabled and disabled
 * together. The work itself is the caller's, which reports back through ready and busy.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { rt } from '../formats';

export type PaperAction = 'pdf' | 'print';

interface Props {
  ctx: ViewContext;
  /** The paper has been read. */
  ready: boolean;
  /**
   * The action under way, or null. For pdf the first button also looks busy; for print both are
   * merely disabled.
   */
  busy: PaperAction | null;
  onPdf: () => void;
  onPrint: () => void;
}

/** Offers the paper of an approved request. */
export function PaperCard({ ctx, ready, busy, onPdf, onPrint }: Props) {
  const t = rt(ctx);
  // One running action blocks both buttons, so a second cannot be started from here before the
  // first is over.
  const disabled = !ready || busy !== null;
  return (
    <CardRow>
      <Text variant="body" weight="semibold" style={styles.title}>
        {t('paper_title')}
      </Text>
      <Text variant="meta" style={styles.hint}>
        {t('paper_hint')}
      </Text>
      <View style={styles.buttons}>
        <View style={styles.half}>
          <PulseCta label={t('paper_pdf')} icon="doc" busy={busy === 'pdf'} disabled={disabled} onPress={onPdf} />
        </View>
        <View style={[styles.half, !ready && styles.waiting]}>
          <GhostButton label={t('paper_print')} icon="doc" disabled={disabled} onPress={onPrint} />
        </View>
      </View>
    </CardRow>
  );
}

/**
 * Each half starts at 140 and grows to fill the row. With the gap of 10 they need 290 side by
 * side; in less space the second wraps below.
 */
const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  hint: { color: tokens.textColors.secondary },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10, marginTop: 6 },
  half: { flexGrow: 1, flexBasis: 140 },
  waiting: { opacity: 0.5 },
});
