/*
 * Draws one file: its tile, name, a line of details and, where the file can be shared, a button.
 * The row keeps no sharing state of its own. The parent says through busy whether this file shows
 * the spinner, and through anyBusy whether the button is blocked, so a share of one file holds
 * back the buttons of the others too.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useNow } from '@/core/feature/useNow';
import { isolateRuns } from '@/core/format/bidi';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { fileMeta, type FoundersFile } from '../../exports/foundersFile';
import { FileTile } from '../../kit/FileTile';
import { Icon } from '../../kit/Icon';

interface Props {
  file: FoundersFile;
  /** This one is being shared. */
  busy: boolean;
  /** This one or another. */
  anyBusy: boolean;
  onShare: () => void;
}

export function FileRow({ file, busy, anyBusy, onShare }: Props) {
  const { t, r, lang } = useBoardCopy();
  const now = useNow();
  // The name is shown with its runs isolated for text direction, while the spoken label takes it
  // as it is.
  const { name, format, downloadable } = file;
  // The notice that a file is gone appears only when there are no other details and the file
  // cannot be downloaded. A downloadable file without details has an empty meta, and the caption
  // is then left out.
  const meta = r(fileMeta(file, lang, now)) || (downloadable ? '' : t('founders.file_gone'));
  // A file in another format gets no button at all, not a disabled one. FilesList leans on this
  // when it names the kind of export.
  const canShare = downloadable && (format === 'xlsx' || format === 'pdf');
  return (
    <View style={styles.row}>
      <FileTile format={format} />
      <View style={styles.words}>
        <Text variant="label" numberOfLines={2} style={styles.name}>
          {isolateRuns(name, lang)}
        </Text>
        {meta !== '' && (
          <Text variant="caption" weight="regular" style={styles.meta}>
            {meta}
          </Text>
        )}
      </View>
      {canShare && (
        <Press
          accessibilityLabel={t('founders.share_file', { name })}
          aria-busy={busy}
          disabled={anyBusy}
          dim={0.8}
          onPress={onShare}
          style={styles.share}
        >
          {busy ? (
            <ActivityIndicator size="small" color={textColors.secondary} />
          ) : (
            <Icon name="share" size={18} color={anyBusy ? textColors.tertiary : textColors.primary} />
          )}
        </Press>
      )}
    </View>
  );
}

/**
 * Must stand before the styles, which read it as the module loads. FileRow may use it from above,
 * because it runs only later, when it is rendered.
 */
const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 11, minHeight: 64, paddingVertical: 10, paddingStart: 14 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  name: { fontSize: 13, color: textColors.primary },
  meta: { color: textColors.secondary },
  share: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', marginEnd: 4 },
});
