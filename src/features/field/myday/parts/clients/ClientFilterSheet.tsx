/*
 * Filters clients by kind, class, speciality, area and location, through a main sheet and two
 * search sheets opened from it. The filter belongs to the parent: a tap sends a complete new one
 * through onChange, so there is nothing to confirm, and closing undoes nothing. The state kept
 * here only says which sheet is due and which may show, and the sheets hand over to each other
 * through onClosed. What the search sheets offer is derived from clients and areas, which count as
 * empty lists while undefined.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import type { FieldArea } from '../../../clientbook/areas';
import { provinceLabel, provincesOf } from '../../../clientbook/placeNames';
import { TONES } from '../../../kit/ink';
import { look } from '../../../kit/look';
import { Onward } from '../../../kit/Onward';
import { Sheet } from '../../../kit/Sheet';
import {
  areaOptions,
  type ClientFilter,
  emptyFilter,
  type FilteredClient,
  filterOptions,
  searchAreaOptions,
  selectionSummary,
  specialityOptions,
} from '../../model/clientFilter';
import { ClassGroup } from '../ClassGroup';
import { FilterButtons } from '../FilterButtons';
import { Group, GroupTitle, Opt } from '../Options';
import { SearchPickSheet } from './SearchPickSheet';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  filter: ClientFilter;
  clients: readonly FilteredClient[] | undefined;
  /**
   * Used together with the clients to build the area choices. A chosen id that is not among those
   * choices is shown in the main sheet as the bare id.
   */
  areas: readonly FieldArea[] | undefined;
  /** At every tap, so that the list behind follows. */
  onChange: (filter: ClientFilter) => void;
  onClose: () => void;
}

const KINDS = ['all', 'mine', 'doctor', 'pharmacy'] as const;
const PLACES = ['all', 'verified', 'unverified'] as const;

export function ClientFilterSheet({ ctx: { t, lang }, visible, filter, clients, areas, onChange, onClose }: Props) {
  // one sheet at a time: the next opens when the last has left
  const [wanted, want] = useState<'filter' | 'spec' | 'area'>('filter');
  // Follows wanted only when the leaving sheet reports that it has closed. From 'filter' to
  // 'spec', wanted changes at once while present is still 'filter', so no sheet is visible;
  // onClosed then makes present 'spec' and the search sheet opens. Each of the sheets has to pass
  // onClosed on, or the next one would never appear.
  const [present, arrive] = useState(wanted);
  const shows = (sheet: typeof wanted) => visible && wanted === sheet && present === sheet;
  // When the main sheet itself is closed, wanted is still 'filter', so this changes nothing and
  // the next opening starts there again.
  const onClosed = () => arrive(wanted);
  const set = (part: Partial<ClientFilter>) => onChange({ ...filter, ...part });

  const specialities = useMemo(() => specialityOptions(clients ?? []), [clients]);
  // Neither list of choices depends on the filter, so a tap that changes only the filter does not
  // build them again, as long as clients and areas keep their references.
  const places = useMemo(() => areaOptions(clients ?? [], areas ?? [], lang), [clients, areas, lang]);
  const findAreas = (query: string) => {
    // The province goes into the label only if the areas span more than one, since a province
    // shared by all would tell none of them apart. Where no label comes out, the area's id stands
    // in.
    const namesProvince = provincesOf(places).length > 1;
    return searchAreaOptions(places, query).map(({ value, count, label, province }) => ({
      value,
      count,
      label: joined(label, namesProvince && provinceLabel(province, lang)) ?? value,
    }));
  };
  // Shared by both search sheets: closing one, or pressing done in it, leads back to the main
  // sheet and not out of the filter.
  const picking = { onClosed, onClose: () => want('filter') };
  return (
    <>
      <Sheet
        visible={shows('filter')}
        title={t('myDay.filter.title')}
        onClose={onClose}
        onClosed={onClosed}
        footer={<FilterButtons onClear={() => onChange(emptyFilter)} onDone={onClose} />}
      >
        <Group title={t('myDay.filter.kind')}>
          {KINDS.map((kind) => (
            <Opt
              key={kind}
              label={t(`myDay.filter.kind_${kind}`)}
              on={filter.kind === kind}
              onPress={() => set({ kind })}
            />
          ))}
        </Group>
        <ClassGroup chosen={filter.cls} onChange={(cls) => set({ cls })} />
        <PickRow
          title={t('myDay.filter.speciality')}
          sel={filter.spec}
          allLabel={t('common.all')}
          onPress={() => want('spec')}
        />
        <PickRow
          title={t('myDay.filter.area')}
          sel={filter.area.map((id) => places.find(({ value }) => value === id)?.label ?? id)}
          allLabel={t('common.all')}
          onPress={() => want('area')}
        />
        <Group title={t('myDay.filter.location')}>
          {PLACES.map((loc) => (
            <Opt key={loc} label={t(`myDay.filter.loc_${loc}`)} on={filter.loc === loc} onPress={() => set({ loc })} />
          ))}
        </Group>
      </Sheet>
      <SearchPickSheet
        {...picking}
        visible={shows('spec')}
        title={t('myDay.filter.speciality')}
        find={(query) => filterOptions(specialities, query)}
        chosen={filter.spec}
        onChange={(spec) => set({ spec })}
      />
      <SearchPickSheet
        {...picking}
        visible={shows('area')}
        title={t('myDay.filter.area')}
        find={findAreas}
        chosen={filter.area}
        onChange={(area) => set({ area })}
      />
    </>
  );
}

/**
 * Stands for a list too long for the main sheet: it shows the present choice and opens the search
 * sheet at a press. The title lies outside the pressable part, so the accessibility label repeats
 * it.
 */
function PickRow({
  title,
  sel,
  allLabel,
  onPress,
}: {
  title: string;
  sel: readonly string[];
  allLabel: string;
  onPress: () => void;
}) {
  const { shown, more } = selectionSummary(sel);
  // If shown is "A" and more is 2, this reads "A +2"; if more is 0, just "A". An empty shown falls
  // through to the label for all.
  const text = more > 0 ? `${shown} +${more}` : shown || allLabel;
  return (
    <View style={styles.pick}>
      <GroupTitle>{title}</GroupTitle>
      <PressRow accessibilityLabel={`${title}: ${text}`} onPress={onPress} style={styles.row}>
        <Text
          variant="label"
          weight={shown ? 'bold' : 'regular'}
          numberOfLines={1}
          style={[look.grow, shown ? styles.chosen : look.ink]}
        >
          {text}
        </Text>
        <Onward />
      </PressRow>
    </View>
  );
}

const styles = StyleSheet.create({
  pick: { gap: 6 },
  row: { minHeight: 46, paddingHorizontal: 14, borderRadius: 14, backgroundColor: GX.tint.gray.bg },
  chosen: { color: TONES.red.fg },
});
