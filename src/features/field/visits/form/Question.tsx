/*
 * Frames one question with its title and, when the answer is missing, marks it with a red title,
 * border and tag. The parent decides what is missing; a question that is given no mark looks
 * optional.
 */
import type { PropsWithChildren, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';

interface Props {
  title: string;
  /** The visit could not end without this answer. */
  missing?: boolean;
  /**
   * Lets the parent find the card on the page. `collapsable={false}` keeps the native view in
   * place, since Android may otherwise flatten it away and leave nothing to measure.
   */
  ref?: Ref<View>;
}

/** One card of the call form. */
export function Question({ title, missing = false, ref, children }: PropsWithChildren<Props>) {
  const t = useT();
  return (
    <View
      ref={ref}
      collapsable={false}
      role="group"
      accessibilityLabel={title}
      style={[look.plate, styles.card, missing && styles.missing]}
    >
      <View style={look.line}>
        <Text variant="label" weight="bold" style={[look.grow, { color: missing ? TONES.red.fg : GX.label }]}>
          {title}
        </Text>
        {missing && <Tag tone="red" label={t('common.required')} />}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 14, borderRadius: 20 },
  missing: { borderColor: GX.red },
});
