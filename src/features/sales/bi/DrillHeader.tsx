/*
 * Lays out the head of a drill page: title and back button, a line with the source, brand and
 * period beside the figures toggle, then the period picker and whatever the page adds. All but the
 * title and the two slots comes from `base`. The picker gets no targetLine here, so it shows no
 * calendar button.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Header } from '@/ui/read/Header';

import { FiguresToggle } from '../kit/FiguresToggle';
import { drillSub } from './activeChips';
import { PeriodPicker } from './PeriodPicker';
import { SubLine } from './SubLine';
import type { BiBase } from './useBiBase';

/** The head of a product's, a province's or a person's page. */
export function DrillHeader({
  base,
  title,
  trailing,
  children,
}: {
  base: BiBase;
  title: string;
  trailing?: ReactNode;
  children?: ReactNode;
}) {
  const { ctx, nav, brands, s, source, figures } = base;
  return (
    <Header ctx={ctx} title={title} onBack={nav.back} trailing={trailing}>
      <View style={styles.line}>
        <View style={styles.sub}>
          <SubLine text={drillSub(ctx, ctx.t(`services.${source}`), brands, s)} />
        </View>
        <FiguresToggle ctx={ctx} toggle={figures.toggle} />
      </View>
      <PeriodPicker base={base} />
      {children}
    </Header>
  );
}

/**
 * The quiet line takes the spare width, which keeps the toggle at the end of the row.
 */
const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: 8 }, sub: { flex: 1 } });
