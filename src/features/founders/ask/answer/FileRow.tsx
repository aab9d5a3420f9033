/*
 * Shows one file of an answer as a row that can be pressed: a tile for the format, the name with
 * an optional detail, and a sign at the end. The row keeps no state; the parent says through busy
 * when work is under way and does the work itself in onPress.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { isolateRuns, isolateText } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { FileTile } from '../../kit/FileTile';
import { Icon } from '../../kit/Icon';
import type { AnswerFile } from '../data/answer';

interface Props {
  item: AnswerFile;
  /**
   * While true the row can't be pressed again, and a spinner stands in place of the share icon.
   */
  busy: boolean;
  onPress: () => void;
}

/** A file that was made for an answer. */
export function FileRow({ item: { format, title, name, detail }, busy, onPress }: Props) {
  const { t, lang } = useBoardCopy();
  // The fallback goes by null or undefined, from title to name to a general word. The plain string
  // goes into the spoken label, and direction marks are added just for the drawn text.
  const shown = title ?? name ?? t('founders.ask_file');
  return (
    <Press
      accessibilityLabel={joinA11y(shown, detail, t('founders.ask_share_file'))}
      aria-busy={busy}
      disabled={busy}
      dim={0.8}
      onPress={onPress}
      style={styles.row}
    >
      <FileTile format={format} />
      <View style={styles.words}>
        <Text variant="label" numberOfLines={2} style={styles.title}>
          {isolateText(shown)}
        </Text>
        {detail ? (
          <Text variant="caption" weight="regular" numberOfLines={1} style={styles.detail}>
            {isolateRuns(detail, lang)}
          </Text>
        ) : null}
      </View>
      {busy ? (
        <ActivityIndicator size="small" color={textColors.secondary} />
      ) : (
        <Icon name="share" size={18} color={textColors.secondary} />
      )}
    </Press>
  );
}

const { textColors, surfaces, line } = tokens;
/**
 * With minWidth 0 the words may become narrower than their content, so a long title wraps or is
 * cut instead of pushing the icon out of the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    padding: 10,
    borderWidth: 1,
    borderColor: line.hair,
    borderRadius: 16,
    backgroundColor: surfaces.card,
  },
  words: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontSize: 13, color: textColors.primary },
  detail: { fontSize: 12, color: textColors.tertiary },
});
