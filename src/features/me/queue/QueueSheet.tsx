import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { Tint } from '@/ui/looks/glass/Tint';
import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { DetailLine } from './DetailLine';
import type { QueueRow } from './queueVM';

interface Props {
  /** Null hides the sheet. */
  row: QueueRow | null;
  onEdit: (path: string) => void;
  onDiscard: (id: string) => void;
  onClose: () => void;
}

/** One change in full, and what the employee may do about it. It asks once more before it deletes. */
export function QueueSheet({ row, ...actions }: Props) {
  const shown = useWhileLeaving(row !== null, row);
  return (
    <PulseSheet visible={row !== null} scroll onClose={actions.onClose} accessibilityLabel={shown?.title}>
      {shown && <Content key={shown.id} row={shown} {...actions} />}
    </PulseSheet>
  );
}

function Content({ row, onEdit, onDiscard, onClose }: Props & { row: QueueRow }) {
  const t = useT();
  const [isAsking, setIsAsking] = useState(false);
  const { id, title, status, details, editPath, canDiscard, discardText } = row;
  if (isAsking) {
    return (
      <View style={styles.column}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {t('sync.queue_discard_q')}
        </Text>
        <Text variant="para" style={styles.body}>
          {discardText}
        </Text>
        <GhostButton danger label={t('sync.queue_discard')} onPress={() => onDiscard(id)} />
        <GhostButton label={t('common.cancel')} onPress={onClose} />
      </View>
    );
  }
  return (
    <View style={styles.column}>
      <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Tint {...status} />
      {details.map((detail) => (
        <DetailLine key={detail.label} {...detail} />
      ))}
      {editPath && <GhostButton icon="pencil" label={t('sync.queue_edit')} onPress={() => onEdit(editPath)} />}
      {canDiscard && <GhostButton danger label={t('sync.queue_discard')} onPress={() => setIsAsking(true)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 20 },
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary },
});
