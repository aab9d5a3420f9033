import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { DateChip } from '@/ui/form/DateChip';
import { Chevron } from '@/ui/list/Chevron';
import { Divider } from '@/ui/list/Divider';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import type { NewsVM } from './newsVM';
import { RowText } from './parts/RowText';

/** Today's card: what the company tells, and when it meets. Without `onOpen` it is only a picture of itself. */
export const CompanyNews = ({ vm, onOpen }: { vm: NewsVM; onOpen?: (target: string) => void }) => (
  <PulseCard>
    {vm.rows.map(({ key, chip, title, meta, cancelled, target }, at) => (
      <Fragment key={key}>
        {at > 0 && <Divider inset={68} />}
        <PressRow
          accessibilityLabel={joinA11y(title, chip && `${chip.weekday} ${chip.day}`, meta)}
          onPress={target && onOpen ? () => onOpen(target) : undefined}
          style={styles.row}
        >
          <View style={styles.sign}>{chip ? <DateChip chip={chip} /> : <Tile tone="stone" icon="mega" />}</View>
          <RowText title={title} meta={meta} struck={cancelled} />
          {target && <Chevron />}
        </PressRow>
      </Fragment>
    ))}
  </PulseCard>
);

const styles = StyleSheet.create({
  row: { minHeight: 64, paddingVertical: 11, paddingHorizontal: 14 },
  sign: { width: 42, alignItems: 'center' },
});
