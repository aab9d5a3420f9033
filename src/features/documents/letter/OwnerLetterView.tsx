import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SignatureImage } from '../parts/SignatureImage';
import { LetterSheet } from './LetterSheet';
import type { LetterRow, OwnerLetterVM } from './ownerLetterVM';

interface Props {
  vm: OwnerLetterVM;
  /** The address of the image that the approval will carry. */
  signature: string | null;
}

/** The request as a formal letter. */
export const OwnerLetterView = ({ vm, signature }: Props) => (
  <LetterSheet
    top={
      <View style={styles.top}>
        <Line text={vm.refLine} />
        <Line text={vm.dateLine} />
      </View>
    }
  >
    <Text variant="heading" accessibilityRole="header" style={styles.title}>
      {vm.title}
    </Text>
    <View style={styles.words}>
      <Line text={vm.to} />
      <Line text={vm.intro} />
    </View>
    <View>
      <Heading text={vm.employeeHeading} />
      <Table rows={vm.employee} />
      <Heading text={vm.requestHeading} />
      <Table rows={vm.request} />
      {vm.path.length > 0 && <Heading text={vm.pathHeading} />}
      {Array.from(vm.path, (row, at) => (
        <DashedRow key={at} {...row} />
      ))}
      {signature && <Heading text={vm.decisionHeading} />}
      {signature && (
        <View style={styles.signature}>
          <SignatureImage uri={signature} height={80} width="60%" />
        </View>
      )}
    </View>
  </LetterSheet>
);

const Line = ({ text }: { text: string | null }) =>
  text ? (
    <Text variant="meta" style={styles.ink}>
      {text}
    </Text>
  ) : null;

const Heading = ({ text }: { text: string | null }) =>
  text ? (
    <Text variant="body" weight="semibold" accessibilityRole="header" style={styles.heading}>
      {text}
    </Text>
  ) : null;

const Label = ({ text }: { text: string }) => (
  <Text variant="meta" weight="semibold" style={styles.ink}>
    {text}
  </Text>
);

const Table = ({ rows }: { rows: readonly LetterRow[] }) => (
  <View style={styles.table}>
    {rows.map(({ label, value }, at) => (
      <View
        key={label}
        accessible
        accessibilityLabel={`${label}: ${value}`}
        style={[styles.row, at > 0 && styles.next]}
      >
        <View style={styles.label}>
          <Label text={label} />
        </View>
        <View style={styles.value}>
          <Line text={value} />
        </View>
      </View>
    ))}
  </View>
);

const DashedRow = ({ label, value }: LetterRow) => (
  <View accessible accessibilityLabel={`${label}: ${value}`} style={styles.dashed}>
    <View style={styles.third}>
      <Label text={label} />
    </View>
    <View style={styles.rest}>
      <Line text={value} />
    </View>
  </View>
);

const { textColors, line, surfaces } = tokens;
const third = { width: '36%' } as const;
const styles = StyleSheet.create({
  top: { flexShrink: 1, alignItems: 'flex-end' },
  ink: { ...rtlText, color: textColors.primary },
  title: { textAlign: 'center', color: textColors.primary },
  words: { gap: 4 },
  heading: { ...rtlText, marginTop: 18, marginBottom: 8, color: textColors.primary },
  table: { overflow: 'hidden', borderWidth: 1, borderColor: line.hair, borderRadius: 6 },
  row: { flexDirection: 'row' },
  next: { borderTopWidth: 1, borderTopColor: line.hair },
  label: { ...third, padding: 8, backgroundColor: surfaces.sunken },
  value: { flex: 1, padding: 8 },
  third,
  rest: { flex: 1 },
  dashed: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderStyle: 'dashed',
    borderColor: line.hair2,
  },
  signature: { alignItems: 'center' },
});
