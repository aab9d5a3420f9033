import type { PropsWithChildren, ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View, type ViewProps } from 'react-native';

import { BrandLogo } from '@/ui/icon/BrandLogo';
import { tokens } from '@/ui/theme/tokens';

/** The paper that a letter is written on, and the logo at its top. `top` stands beside the logo. */
export const LetterSheet = ({ top, children, ...view }: PropsWithChildren<ViewProps & { top: ReactNode }>) => (
  <View {...view} style={styles.sheet}>
    <View style={styles.top}>
      <BrandLogo height={30} />
      {top}
    </View>
    {children}
  </View>
);

const Bar = ({ width, height = 10 }: { width: DimensionValue; height?: number }) => (
  <View style={[styles.bar, { width, height }]} />
);

/** The same sheet while the letter is on its way. */
export const LetterSheetPlaceholder = ({ label }: { label?: string }) => (
  <LetterSheet
    accessible
    accessibilityRole="progressbar"
    accessibilityLabel={label}
    top={
      <View style={styles.topBars}>
        <Bar width="100%" />
        <Bar width="70%" />
      </View>
    }
  >
    <View style={styles.titleBars}>
      <Bar width="70%" height={16} />
      <Bar width="40%" />
    </View>
    <Bar width="90%" />
    <Bar width="25%" height={14} />
    <View style={styles.block} />
    <Bar width="25%" height={14} />
    <View style={styles.block} />
  </LetterSheet>
);

const { surfaces, line } = tokens;
const styles = StyleSheet.create({
  sheet: {
    minHeight: 520,
    gap: 14,
    padding: 16,
    borderRadius: 14,
    backgroundColor: surfaces.card,
    boxShadow: `inset 0 0 0 1px ${line.hair}, ${tokens.shadow.lift1}`,
  },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: line.hair,
  },
  topBars: { width: '30%', gap: 6 },
  titleBars: { alignItems: 'center', gap: 8 },
  bar: { borderRadius: 6, backgroundColor: surfaces.sunken },
  block: { height: 120, borderRadius: 6, backgroundColor: surfaces.canvas },
});
