import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Pressed } from '@/ui/items/Pressed';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { Chevron } from '@/ui/shared/Chevron';
import { Divider } from '@/ui/shared/Divider';
import { Tile } from '@/ui/shared/Tile';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { NewsLine, NewsVM } from '../news';
import { DateChip } from './DateChip';

type Open = (target: string) => void;

/** What the company tells, and when it meets. */
export const CompanyNews = ({ vm, onOpen }: { vm: NewsVM; onOpen: Open }) => (
  <PulseCard>
    {vm.rows.map((row, at) => (
      <Fragment key={row.key}>
        {at > 0 && <Divider inset={68} />}
        <Line row={row} onOpen={onOpen} />
      </Fragment>
    ))}
  </PulseCard>
);

const Line = ({ row: { chip, title, meta, cancelled, target }, onOpen }: { row: NewsLine; onOpen: Open }) => (
  <Pressed target={target} onOpen={onOpen} label={joinA11y(title, meta)}>
    {(pressed) => (
      <View style={[styles.line, pressed && styles.pressed]}>
        <View style={styles.sign}>{chip ? <DateChip {...chip} /> : <Tile tone="stone" icon="mega" />}</View>
        <View style={styles.words}>
          <Text
            variant="body"
            weight="semibold"
            numberOfLines={2}
            style={[styles.title, cancelled && styles.cancelled]}
          >
            {title}
          </Text>
          {meta ? (
            <Text variant="meta" numberOfLines={1} style={styles.meta}>
              {meta}
            </Text>
          ) : null}
        </View>
        {target && <Chevron />}
      </View>
    )}
  </Pressed>
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.7 },
  sign: { width: 42, alignItems: 'center' },
  words: { flex: 1, minWidth: 0 },
  // words in the other language must not turn the line around
  title: { ...rtlText, color: tokens.textColors.primary },
  cancelled: { textDecorationLine: 'line-through' },
  meta: { ...rtlText, color: tokens.textColors.secondary },
});
