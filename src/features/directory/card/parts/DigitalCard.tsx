/*
 * Lays out the digital card from a finished CardVM and formats nothing itself. The backdrop comes
 * first so that the rest paints over it, then the face with the person and two facts, then the QR
 * code with its caption. A field that is null drops its text, and without a QR code the whole
 * lower block goes.
 */
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/ui/people/Avatar';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { CardVM } from '../model/cardVM';
import { Backdrop } from './Backdrop';
import { QrCode } from './QrCode';

/**
 * The face is one stop for a screen reader, read as the prepared sentence instead of text by text.
 * The QR block is its sibling and not its child, because a button inside an accessible view could
 * not be reached on its own. Pressing the code only calls onQr; the caller opens the window.
 */
export function DigitalCard({ vm, onQr }: { vm: CardVM; onQr: () => void }) {
  return (
    <View style={styles.card}>
      <Backdrop />
      <View accessible accessibilityLabel={vm.a11y} style={styles.face}>
        <View style={styles.top}>
          <Text variant="heading" weight="heavy" style={styles.strong}>
            {vm.wordmark}
          </Text>
          <Text variant="caption" style={styles.soft}>
            {vm.kind}
          </Text>
        </View>
        <View style={styles.who}>
          <Avatar uris={[vm.photoUrl]} initials={vm.initials} size={64} radius={20} a11y={vm.photoA11y} ring={false} />
          <View style={styles.share}>
            <Text variant="sheetTitle" style={styles.strong}>
              {vm.name}
            </Text>
            {[vm.title, vm.team].map(
              (text) =>
                text && (
                  <Text key={text} variant="meta" style={styles.soft}>
                    {text}
                  </Text>
                ),
            )}
          </View>
        </View>
        <View style={styles.facts}>
          <Fact fact={vm.code} code />
          <Fact fact={vm.valid} />
        </View>
      </View>
      {vm.qr && (
        <View style={styles.code}>
          <QrCode qr={vm.qr} size={150} onPress={onQr} />
          <Text variant="caption" style={styles.centred}>
            {vm.caption}
          </Text>
          <Text variant="micro" style={styles.centred}>
            {vm.qr.linkText}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The box is drawn even when the fact is null, so the other fact keeps its place: the widths stay
 * at 2 to 3, and a card without a code still has its date on the wider end side.
 */
const Fact = ({ fact, code = false }: { fact: CardVM['code']; code?: boolean }) => (
  <View style={code ? styles.narrow : styles.wide}>
    {fact && (
      <>
        <Text variant="caption" style={styles.soft}>
          {fact.label}
        </Text>
        <Text variant="label" weight={code ? 'bold' : 'semibold'} style={[styles.strong, code && styles.spaced]}>
          {fact.value}
        </Text>
      </>
    )}
  </View>
);

const SOFT = 'rgba(255,255,255,0.84)';

/**
 * Hiding the overflow clips the backdrop to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 26, overflow: 'hidden', padding: 18, gap: 16, backgroundColor: tokens.textColors.primary },
  face: { gap: 16 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  who: { flexDirection: 'row', alignItems: 'center', gap: 14, marginTop: 8 },
  facts: { flexDirection: 'row', gap: 12 },
  share: { flex: 1 },
  narrow: { flex: 2 },
  wide: { flex: 3 },
  code: { alignItems: 'center', gap: 4, paddingTop: 16, borderTopWidth: 1, borderColor: tokens.idBanner.rule },
  strong: { color: tokens.textColors.onFill },
  soft: { color: SOFT },
  spaced: { letterSpacing: 1 },
  centred: { color: SOFT, textAlign: 'center' },
});
