/*
 * Shows the outcome of the signature read that its parent owns: a line of text when the read
 * failed or found none, a spinner while nothing has arrived, otherwise the image with its date. It
 * loads nothing itself.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { ScreenRead } from '@/core/feature/useScreenRead';
import { isolate } from '@/core/format/bidi';
import { baghdadDay, dateRange } from '@/core/format/days';
import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { SavedSignature } from '../signature';
import { SignatureImage } from './SignatureImage';

interface Props {
  read: ScreenRead<{ signature: SavedSignature | null }>;
}

/** The signature that the server has now. */
export function SavedPreview({ read: { data, phase } }: Props) {
  const t = useT();
  // Three cases: undefined while there is no data yet, null when the server has no signature, and
  // the signature itself. Treating undefined like null would claim "none" during loading.
  const signature = data?.signature;
  // An error wins even if data is held, so an old image is not shown as the current one.
  if (phase === 'error' || signature === null)
    return (
      <Text variant="meta" style={styles.quiet}>
        {t(phase === 'error' ? 'owner.signature_unknown' : 'owner.signature_none')}
      </Text>
    );
  // Without a saving time the day is empty, and the caption falls back to the text without a date.
  const day = signature?.savedAt ? dateRange(t, baghdadDay(signature.savedAt)) : '';
  return (
    <View style={styles.part}>
      <View style={styles.box}>
        {signature ? (
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel={t('owner.signature_current')}
            style={styles.image}
          >
            <SignatureImage uri={signature.uri} height={110} />
          </View>
        ) : (
          <ActivityIndicator color={tokens.textColors.secondary} />
        )}
      </View>
      {signature && (
        <Text variant="caption" style={styles.quiet}>
          {day ? t('owner.signature_since', { date: isolate(day) }) : t('owner.signature_current')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  part: { gap: 8 },
  box: { height: 120, alignItems: 'center', justifyContent: 'center', borderRadius: 16, backgroundColor: '#FFFFFF' },
  image: { width: '100%', alignItems: 'center' },
  quiet: { color: tokens.textColors.secondary },
});
