/*
 * Draws the debts of one store by age as a stacked bar with a legend, under a line with the
 * store's total and customers. The card keeps no state: a tap goes up through `onStore`, and the
 * parent answers with a new `aging`. The choice of store appears only when more than one has aging
 * figures.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Legend } from '../../charts/Legend';
import { StackBar } from '../../charts/Meter';
import { storeCopy } from '../../copy/amounts';
import { joinCopy } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import type { Store } from '../../data/readers';
import { Card } from '../../kit/Card';
import { Segmented } from '../../kit/Segmented';
import type { AgingVM, DebtsVM } from './view';

interface Props {
  aging: AgingVM;
  stores: DebtsVM['stores'];
  onStore: (store: Store) => void;
}

/** What one store is owed, by how late it is. */
export function AgingCard({ aging: { store, choices, title, segs }, stores, onStore }: Props) {
  const { r } = useBoardCopy();
  // A store can have aging figures and yet no entry here, hence the optional reads in the heading.
  const shown = stores.find((each) => each.store === store);
  return (
    <Card style={styles.card}>
      {choices.length > 1 && (
        <Segmented
          options={choices.map((key) => ({ key, label: r(storeCopy(key)) }))}
          value={store}
          onChange={onStore}
        />
      )}
      <Text variant="label" style={styles.title}>
        {r(joinCopy([title, shown?.big, shown?.sub]))}
      </Text>
      <StackBar segs={segs} />
      <Legend items={segs.map(({ color, label }) => ({ color, text: r(label) }))} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  title: { color: tokens.textColors.primary },
});
