import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Tile } from '@/ui/list/Tile';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ProblemCard } from '../model/problem';
import { Shell, problemLine } from './Shell';
import { TextButton } from './TextButton';

interface Props {
  vm: ProblemCard;
  /** Closes the question and keeps the change. */
  cancel: string;
  onDiscard: () => void;
  onEdit?: () => void;
}

/** What the server did not take. It is lost only after a question. */
export function FailedCard({ vm: { title, body, primary, secondary }, cancel, onDiscard, onEdit }: Props) {
  const [asks, setAsks] = useState(false);
  function discard() {
    setAsks(false);
    onDiscard();
  }
  return (
    <Shell kind="failed">
      <View style={problemLine.line}>
        <Tile tone="red" icon="cross" />
        <View style={problemLine.words}>
          {title && (
            <Text variant="body" weight="semibold" style={styles.title}>
              {title}
            </Text>
          )}
          {body && (
            <Text variant="meta" style={styles.body}>
              {body}
            </Text>
          )}
        </View>
      </View>
      <View style={problemLine.actions}>
        {secondary && <TextButton tone="red" label={secondary.label} onPress={() => setAsks(true)} />}
        {primary && onEdit && (
          <View style={styles.edit}>
            <PulseCta label={primary.label} onPress={onEdit} />
          </View>
        )}
      </View>
      {secondary && (
        <PulseSheet visible={asks} onClose={() => setAsks(false)} accessibilityLabel={title ?? undefined}>
          <SheetBody>
            {title && (
              <Text variant="sheetTitle" accessibilityRole="header" style={styles.question}>
                {title}
              </Text>
            )}
            {body && (
              <Text variant="para" style={[styles.question, styles.body]}>
                {body}
              </Text>
            )}
            <PulseCta label={secondary.label} onPress={discard} />
            <GhostButton label={cancel} onPress={() => setAsks(false)} />
          </SheetBody>
        </PulseSheet>
      )}
    </Shell>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.redInk },
  body: { color: tokens.textColors.secondary },
  edit: { minWidth: 140 },
  question: { textAlign: 'center', marginBottom: 4 },
});
