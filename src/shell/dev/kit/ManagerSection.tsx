/*
 * Lays out the manager's reading cells and the small controls that go with them, so that their
 * look can be checked in one place. ManagerSection asks managerItems for the items on each render,
 * with the current wording, and gives every cell the same table of empty handlers. The units
 * switch in Controls is the one part here that keeps state; its buttons and chips take a press and
 * change nothing.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Cell } from '@/ui/read/cells/Cell';
import type { ItemHandlers } from '@/ui/read/cells/readItem';
import { ClearChip } from '@/ui/read/ClearChip';
import { Drop } from '@/ui/read/Drop';
import { FilterButton } from '@/ui/read/FilterButton';
import { IconButton } from '@/ui/read/IconButton';
import { SourceChip } from '@/ui/read/SourceChip';
import { UnitsValue, type FigureMode } from '@/ui/read/UnitsValue';

import { managerItems } from './managerItems';
import { SalesSamples } from './SalesSamples';
import { Sample } from './Sample';
import { TeamSamples } from './TeamSamples';
import { useSay } from './useSay';

const nothing = () => undefined;
/**
 * Kept outside the component, so the cells receive the same object on every render.
 */
const HANDLERS: ItemHandlers = { open: nothing, chip: nothing, action: nothing, toggle: nothing };

export function ManagerSection() {
  const say = useSay();
  return (
    <View style={{ gap: 26 }}>
      <Controls />
      <View>
        {managerItems(say).map((item) => (
          <Cell key={item.key} item={item} h={HANDLERS} />
        ))}
      </View>
      <TeamSamples />
      <SalesSamples />
    </View>
  );
}

function Controls() {
  const say = useSay();
  // The switch is controlled: a press calls setMode, and the new choice comes back through the
  // mode prop.
  const [mode, setMode] = useState<FigureMode>('value');
  // The filter button is drawn twice, with a count of 3 and a count of 0, to compare a set filter
  // with an unset one.
  return (
    <Sample name="UnitsValue, FilterButton, ClearChip, Drop, SourceChip, IconButton">
      <UnitsValue mode={mode} units={say('قطع', 'Pieces')} value={say('دينار', 'Dinars')} onChange={setMode} />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 }}>
        <FilterButton label={say('تصفية', 'Filter')} count={3} onPress={nothing} />
        <FilterButton label={say('تصفية', 'Filter')} count={0} onPress={nothing} />
        <ClearChip label={say('بغداد', 'Baghdad')} onPress={nothing} />
        <Drop label={say('إبريل 2026', 'April 2026')} onPress={nothing} />
        <IconButton icon="share" label={say('مشاركة', 'Share')} onPress={nothing} />
        <SourceChip label={say('المصدر: النظام', 'Source: ERP')} />
      </View>
    </Sample>
  );
}
