/*
 * Shows the details of a tapped row in a sheet, with a button that narrows all figures to that row
 * and, if the row has a page, one that opens it. The caller opens the sheet by passing a view
 * model and closes it by passing null. The last view model is kept in state, so the content is
 * still there while the sheet slides out.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { CHANGE_INK } from '@/ui/chart/chartColors';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PeekView } from './peekOf';
import { SheetTitle } from './SheetTitle';
import type { BiBase } from './useBiBase';

interface Props {
  base: Pick<BiBase, 'nav' | 'dispatch'>;
  /**
   * Null closes the sheet.
   */
  vm: PeekView | null;
  onClose: () => void;
}

/** A tapped row: filter everything by it, or open its own page. */
export function PeekSheet({ base: { nav, dispatch }, vm, onClose }: Props) {
  // it keeps its words while it slides away
  const [shown, setShown] = useState(vm);
  // Setting state while rendering makes React render again at once, before the old words can be
  // seen. The comparison ends it: on the second pass `vm` and `shown` are the same object. Null is
  // not copied, which is what keeps the words.
  if (vm && vm !== shown) setShown(vm);
  // Before the first tap there is nothing to keep, so no sheet is mounted.
  if (!shown) return null;
  const { dim, key, title, sub, stats, filterLabel, openLabel, openTarget } = shown;
  // Returns a press handler; the sheet is told to close before the filter or the navigation takes
  // effect.
  const closeAnd = (act: () => void) => () => {
    onClose();
    act();
  };
  return (
    <PulseSheet
      scroll
      visible={vm !== null}
      onClose={onClose}
      accessibilityLabel={title}
      header={<SheetTitle title={title} sub={sub} />}
    >
      <SheetBody>
        {stats.length > 0 && (
          <View style={styles.stats}>
            {stats.map(({ label, value, tone }) => (
              <View key={label} accessible accessibilityLabel={joinA11y(label, value)} style={styles.stat}>
                <Text variant="caption" narrow style={styles.label}>
                  {label}
                </Text>
                <Figure size={18} color={tone ? CHANGE_INK[tone] : textColors.primary}>
                  {value}
                </Figure>
              </View>
            ))}
          </View>
        )}
        <PulseCta label={filterLabel} onPress={closeAnd(() => dispatch({ type: 'narrow', dim, key, name: title }))} />
        {openLabel && openTarget ? (
          <GhostButton label={openLabel} onPress={closeAnd(() => nav.open(openTarget))} />
        ) : null}
      </SheetBody>
    </PulseSheet>
  );
}

const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  stats: { flexDirection: 'row', gap: 8, marginBottom: 6 },
  stat: {
    flex: 1,
    justifyContent: 'space-between',
    gap: 2,
    padding: 10,
    borderRadius: 16,
    backgroundColor: surfaces.canvas,
  },
  label: { color: textColors.secondary },
});
