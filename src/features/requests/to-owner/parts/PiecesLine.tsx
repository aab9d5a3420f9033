import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { readWhole, wholeInput } from '@/core/format/typed';
import type { ViewContext } from '@/core/format/viewContext';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { rt } from '../formats';
import { Stepper } from './Stepper';

interface Props {
  ctx: ViewContext;
  name: string;
  caption: string;
  /** The caption is something to look at. */
  warns?: boolean;
  qty: number;
  onQty: (qty: number) => void;
  /** The stock cannot give so many. */
  isShort?: boolean;
}

const MAX_PIECES = 999_999;

/** A sample item and how many pieces of it. Names are long, so each has a line of its own. */
export function PiecesLine({ ctx, name, caption, warns = false, qty, onQty, isShort }: Props) {
  const t = rt(ctx);
  const item = isolate(name);
  return (
    <View style={styles.item}>
      <Text variant="body" weight="semibold" style={styles.name}>
        {item}
      </Text>
      <View style={styles.line}>
        <Text variant="caption" style={[styles.caption, warns && styles.warning]}>
          {caption}
        </Text>
        <Stepper
          text={String(qty)}
          onText={(text) => onQty(text ? (readWhole(wholeInput(text, { max: 6 })) ?? qty) : 0)}
          onStep={(direction) => onQty(Math.min(MAX_PIECES, Math.max(0, qty + direction)))}
          minusLabel={t('less')}
          plusLabel={t('more')}
          valueLabel={t('pieces_of', { item })}
          danger={isShort}
        />
      </View>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  item: { gap: 4, paddingBottom: 4 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  name: { color: textColors.primary },
  caption: { flexGrow: 1, color: textColors.secondary },
  warning: { color: textColors.warningInk },
});
