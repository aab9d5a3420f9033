/*
 * Shows one file with its name, its size and the actions open to it. The upload state decides the
 * rest: uploading adds a spinner, and failed puts an error text in place of the size and offers a
 * retry. Removing is possible in every state. The line changes nothing itself and leaves both
 * actions to its callbacks.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { confFileKind, sizeText } from '../conference';
import { rt } from '../formats';
import type { ConfUpload } from './useConfFiles';

interface Props {
  ctx: ViewContext;
  file: ConfUpload;
  onRetry: () => void;
  onRemove: () => void;
}

/** A file of the form. One that failed holds the request up until it is sent again or taken away. */
export function FileLine({ ctx, file, onRetry, onRemove }: Props) {
  const t = rt(ctx);
  // A file with no name is called after its kind, so each kind that confFileKind returns needs a
  // file_ text. Only null or undefined counts as no name; an empty string would be shown as it is.
  const { state, name, mime, size } = file;
  const hasFailed = state === 'failed';
  return (
    <View style={styles.line}>
      <View style={styles.words}>
        <Text variant="body" numberOfLines={1} style={styles.name}>
          {isolate(name ?? t(`file_${confFileKind(mime)}`))}
        </Text>
        <Text variant="caption" style={hasFailed ? styles.failed : styles.quiet}>
          {hasFailed ? t('file_failed') : isolate(sizeText(size))}
        </Text>
      </View>
      {state === 'uploading' ? <ActivityIndicator accessibilityLabel={t('file_uploading')} /> : null}
      {hasFailed ? <LinkButton small label={t('file_retry')} onPress={onRetry} /> : null}
      <LinkButton small tone="secondary" label={t('file_remove')} onPress={onRemove} />
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  words: { flex: 1 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  failed: { color: textColors.dangerInk },
});
