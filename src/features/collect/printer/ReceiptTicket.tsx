import type { Ref } from 'react';
import { I18nManager, Image, StyleSheet, View } from 'react-native';

import { textDirection } from '@/core/format/bidi';
import { TARVO_LOGO_PNG } from '@/ui/paper/logoPng';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import type { CollectReceipt } from '../data/accountReads';
import { isolateWritten } from '../data/sayer';
import { type PaperWidth, receiptLines, type ReceiptRow } from '../papers/receiptLines';

/** One of these becomes two dots. */
const TICKET_DP = { 58: 192, 80: 288 } as const;
const BASE = { 58: 9.5, 80: 12.5 } as const;
const COLUMNS = [2.2, 3, 1.6, 3];
const DASHES = Array.from({ length: 60 }, (_, at) => at);

/** The ticket runs from the right in the English app too. */
const fromRight = () => ({ flexDirection: I18nManager.isRTL ? 'row' : 'row-reverse', alignItems: 'center' }) as const;

const Ink = ({ text, size, bold = true }: { text: string; size: number; bold?: boolean }) => (
  <Text
    fixed
    weight={bold ? 'bold' : 'semibold'}
    // in a text that runs the other way, a browser's capture draws each letter alone, and Arabic ones don't join
    style={[
      styles.ink,
      { fontSize: size, lineHeight: Math.ceil(size * 1.6), writingDirection: textDirection(text) ?? 'rtl' },
    ]}
  >
    {isolateWritten(text)}
  </Text>
);

const Cut = () => (
  <View style={styles.cut}>
    {DASHES.map((at) => (
      <View key={at} style={styles.dash} />
    ))}
  </View>
);

const Rows = ({ rows, base }: { rows: readonly ReceiptRow[]; base: number }) =>
  rows.map(({ label, value, big = false }) => (
    <View key={label} style={[fromRight(), styles.row]}>
      <Ink text={label} size={big ? base + 3 : base} bold={big} />
      <Ink text={value} size={big ? base + 3 : base} />
    </View>
  ));

const Cells = ({ cells, size, space }: { cells: readonly string[]; size: number; space: number }) => (
  <View style={[fromRight(), { paddingVertical: space }]}>
    {COLUMNS.map((flex, at) => (
      <View key={`${flex}-${cells[at]}`} style={{ flex }}>
        <Ink text={cells[at] ?? ''} size={size} />
      </View>
    ))}
  </View>
);

interface Props {
  r: CollectReceipt;
  paper: PaperWidth;
  /** Its logo is there, so it can be captured. */
  onReady?: () => void;
  ref?: Ref<View>;
}

/** The receipt as views: it is printed as a picture, so the printer needs no Arabic font. */
export function ReceiptTicket({ r, paper, onReady, ref }: Props) {
  const { title, facts, heads, items, totals, footer, isDense } = receiptLines(r);
  const base = BASE[paper];
  return (
    <View
      ref={ref}
      collapsable={false}
      style={[styles.ticket, { width: TICKET_DP[paper], paddingHorizontal: paper === 58 ? 4 : 8 }]}
    >
      <Image {...hidden()} source={{ uri: TARVO_LOGO_PNG }} fadeDuration={0} onLoad={onReady} style={styles.logo} />
      <Ink text={title} size={base + 4} />
      <Ink text={r.pay_no} size={base + 1} />
      <Cut />
      <Rows rows={facts} base={base} />
      <Cut />
      <Cells cells={heads} size={base - 0.5} space={2} />
      <View style={styles.rule} />
      {items.map((cells, at) => (
        <Cells key={r.items[at]?.key} cells={cells} size={base - (isDense ? 1.5 : 0.5)} space={isDense ? 0.5 : 2} />
      ))}
      <Cut />
      <Rows rows={totals} base={base} />
      <Cut />
      {r.note ? (
        <>
          <Ink text={r.note} size={base} bold={false} />
          <Cut />
        </>
      ) : null}
      <Ink text={footer.join('\n')} size={base - 2} bold={false} />
    </View>
  );
}

const styles = StyleSheet.create({
  ticket: { alignSelf: 'center', paddingTop: 6, paddingBottom: 14, backgroundColor: '#FFFFFF' },
  logo: { alignSelf: 'center', width: 89, height: 48, marginBottom: 2 },
  ink: { flexShrink: 1, color: '#000000', textAlign: 'center' },
  row: { justifyContent: 'space-between', gap: 8, paddingVertical: 2 },
  rule: { height: 1, marginBottom: 2, backgroundColor: '#000000' },
  cut: { flexDirection: 'row', gap: 3, marginVertical: 7, overflow: 'hidden' },
  dash: { width: 5, height: 1.5, backgroundColor: '#000000' },
});
