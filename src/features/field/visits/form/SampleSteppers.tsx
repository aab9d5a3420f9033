/*
 * Gives each selected product a minus button, a count and a plus button. The counts come from the
 * parent's sample rows, and a tap sends back the new total for that product. With no products
 * selected, a hint asks for those first.
 */
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { formatInt } from '@/ui/looks/glass/figures';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { SOFT_INK, TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import type { CallForm } from '../model/callForm';

interface Props {
  selectedProducts: readonly string[];
  samples: CallForm['samples'];
  /**
   * `qty` is the new total, not the step: plus at 2 sends 3.
   */
  onSetQty: (product: string, qty: number) => void;
}

export function SampleSteppers({ selectedProducts, samples, onSetQty }: Props) {
  const t = useT();
  if (selectedProducts.length === 0) return <Hint text={t('visit.samples.pickFirst')} />;
  // Rows follow the order of the selected products, not of the samples, so they stay put when a
  // changed sample moves to the end of its list.
  return selectedProducts.map((name) => {
    // A product without a sample row counts as 0.
    const qty = samples.find(({ product }) => product === name)?.qty ?? 0;
    // Minus is disabled and faded at 0, because 0 - 1 would fall below zero. There is no upper
    // limit here.
    const stepper = (by: 1 | -1) => (
      <Press
        accessibilityLabel={t(by > 0 ? 'visit.samples.more' : 'visit.samples.fewer', { name })}
        disabled={qty + by < 0}
        dim={0.6}
        style={[styles.step, qty + by < 0 && styles.spent]}
        onPress={() => {
          haptics.play('selection');
          onSetQty(name, qty + by);
        }}
      >
        <GlassIcon name={by > 0 ? 'add' : 'remove'} size={18} color={GX.label} />
      </Press>
    );
    return (
      <View key={name} style={look.line}>
        <View style={styles.name}>
          <Text variant="body" numberOfLines={2} style={look.ink}>
            {isolate(name)}
          </Text>
        </View>
        {stepper(-1)}
        <Text variant="bodyLarge" weight="bold" style={[styles.qty, { color: qty > 0 ? TONES.green.fg : SOFT_INK }]}>
          {formatInt(qty)}
        </Text>
        {stepper(1)}
      </View>
    );
  });
}

const styles = StyleSheet.create({
  name: { flex: 1, alignItems: 'flex-start' },
  step: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 14,
    backgroundColor: TONES.gray.bg,
  },
  spent: { opacity: 0.35 },
  qty: { minWidth: 32, textAlign: 'center' },
});
