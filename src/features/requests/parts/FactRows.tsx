/*
 * Turns a list of labelled values into rows, each with its label beside its value, and the caller
 * supplies the container around them.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { Divider } from '@/ui/list/Divider';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { LabelledValue } from '../model/requestViews';

/** What is on a paper: the name of a thing, and the thing. */
export function FactRows({ rows, divided = false }: { rows: readonly LabelledValue[]; divided?: boolean }) {
  // The divider belongs to the row below it, so three rows get two lines and a single row gets
  // none. Each key must be unique in the list, because React matches rows by it. The row is one
  // accessible element whose label joins both texts.
  return rows.map(({ key, label, value }, at) => (
    <Fragment key={key}>
      {divided && at > 0 && <Divider inset={14} />}
      <View accessible accessibilityLabel={joinA11y(label, value)} style={styles.row}>
        <Text variant="meta" style={styles.label}>
          {label}
        </Text>
        <Text variant="body" weight="semibold" style={styles.value}>
          {value}
        </Text>
      </View>
    </Fragment>
  ));
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingVertical: 9,
    paddingHorizontal: 14,
  },
  label: { color: secondary, lineHeight: 24 },
  value: { color: primary, flexShrink: 1 },
});
