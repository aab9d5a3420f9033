/*
 * Narrows a list of visits by client type, counted status and class. The sheet keeps no choice of
 * its own: a tap sends a whole new filters object through onChange, and the parent hands it back
 * as a prop. Clearing sends NO_FILTERS and leaves the sheet open.
 */
import { useT } from '@/core/lang/useT';

import { Sheet } from '../../kit/Sheet';
import { NO_FILTERS, type VisitFilters } from '../model/visitEntries';
import { ClassGroup } from './ClassGroup';
import { FilterButtons } from './FilterButtons';
import { Group, Opt } from './Options';

const TYPES = [
  ['all', 'common.all'],
  ['doctor', 'myVisits.doctors'],
  ['pharmacy', 'myVisits.pharmacies'],
] as const;
const STATES = [
  ['all', 'common.all'],
  ['counted', 'myVisits.counted'],
  ['notCounted', 'myVisits.notCounted'],
] as const;

interface Props {
  visible: boolean;
  filters: VisitFilters;
  /**
   * When false, the class group is disabled and drawn with nothing chosen, though filters.classes
   * itself is left as it was.
   */
  hasClasses: boolean;
  onChange: (filters: VisitFilters) => void;
  onClose: () => void;
}

export function VisitFilterSheet({ visible, filters, hasClasses, onChange, onClose }: Props) {
  const t = useT();
  // Lays one changed part over the current filters, so the other groups keep their choice. With
  // type 'doctor' chosen, a tap on 'counted' sends both.
  const set = (part: Partial<VisitFilters>) => onChange({ ...filters, ...part });
  return (
    <Sheet
      visible={visible}
      title={t('myDay.filter.title')}
      onClose={onClose}
      footer={<FilterButtons onClear={() => onChange(NO_FILTERS)} onDone={onClose} />}
    >
      <Group title={t('myVisits.xl.type')}>
        {TYPES.map(([type, key]) => (
          <Opt key={type} label={t(key)} on={filters.type === type} onPress={() => set({ type })} />
        ))}
      </Group>
      <Group title={t('myVisits.status')}>
        {STATES.map(([status, key]) => (
          <Opt key={status} label={t(key)} on={filters.status === status} onPress={() => set({ status })} />
        ))}
      </Group>
      <ClassGroup
        chosen={hasClasses ? filters.classes : []}
        disabled={!hasClasses}
        onChange={(classes) => set({ classes })}
      />
    </Sheet>
  );
}
