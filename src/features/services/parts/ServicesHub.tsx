import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FlatChipRow } from '@/ui/shared/FlatChipRow';
import { SectionTitle } from '@/ui/shared/SectionTitle';

import { filterGroups, type HubChip, type HubModel } from '../model/hubVM';
import { Banner } from './Banner';
import { Bento } from './Bento';
import { CardGrid } from './CardGrid';

interface Props {
  vm: HubModel;
  onOpen: (target: string) => void;
}

/** All that the employee may open, under the search field. */
export function ServicesHub({ vm, onOpen }: Props) {
  // outlives a search, which has no chips
  const [chip, setChip] = useState<HubChip['key']>('all');
  const { banner, bento, mostUsed, chips } = vm;
  const selected = chips.some(({ key }) => key === chip) ? chip : 'all';
  return (
    <>
      {banner && <Banner vm={banner} onOpen={onOpen} />}
      {bento && (
        <View>
          {mostUsed && <SectionTitle title={mostUsed} />}
          <Bento vm={bento} onOpen={onOpen} />
        </View>
      )}
      {chips.length > 0 && (
        <View style={styles.chips}>
          <FlatChipRow
            chips={chips.map(({ key, label }) => ({ key, label, selected: key === selected }))}
            onSelect={setChip}
          />
        </View>
      )}
      {filterGroups(vm, selected).map((group) => (
        <CardGrid key={group.key} group={group} onOpen={onOpen} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({ chips: { marginTop: 20 } });
