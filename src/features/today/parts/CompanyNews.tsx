import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { DateChip } from '@/ui/form/DateChip';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import type { NewsVM } from '../data/news';
import { RowShell, RowWords } from './RowShell';

/** What the company tells, and when it meets. */
export const CompanyNews = ({ vm, onOpen }: { vm: NewsVM; onOpen: (target: string) => void }) => (
  <PulseCard>
    {vm.rows.map(({ key, chip, title, meta, cancelled, target }, at) => (
      <Fragment key={key}>
        {at > 0 && <Divider inset={68} />}
        <RowShell target={target} onOpen={onOpen} label={joinA11y(title, chip && `${chip.weekday} ${chip.day}`, meta)}>
          {(trailing) => (
            <>
              <View style={styles.sign}>{chip ? <DateChip chip={chip} /> : <Tile tone="stone" icon="mega" />}</View>
              <RowWords title={title} meta={meta} struck={cancelled} />
              {trailing}
            </>
          )}
        </RowShell>
      </Fragment>
    ))}
  </PulseCard>
);

const styles = StyleSheet.create({ sign: { width: 42, alignItems: 'center' } });
