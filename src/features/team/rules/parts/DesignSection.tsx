/*
 * Lists the people of the design pool, each with a remove button and brand chips, below a switch
 * for approval. The rows shown come from vm, while removing, toggling and switching hand edit a
 * function that works on the draft's own rows, matched by person id. Adding changes nothing here:
 * it asks the parent to open a picker.
 */
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { MultiChips } from '@/ui/form/MultiChips';
import { joinA11y } from '@/ui/text/joinA11y';

import { GhostChange } from '../../kit/GhostChange';
import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { PersonRow } from '../../kit/PersonRow';
import { toggleBrand } from '../data/rulesDraft';
import type { SectionProps } from './sectionProps';
import { SwitchLine } from './SwitchLine';

export function DesignSection({ vm, edit, onPick }: SectionProps<'design'>) {
  const t = useT();
  const label = t('team_rules.remove');
  // The chosen brands go with the row, so somebody who is removed and picked again starts without
  // brands.
  const remove = (id: string) => edit(({ design }) => ({ design: design.filter(({ person }) => person.id !== id) }));
  // Just the row with this id is rebuilt; the other rows pass through as the same objects.
  const toggle = (id: string, brand: string) =>
    edit(({ design }) => ({ design: design.map((row) => (row.person.id === id ? toggleBrand(row, brand) : row)) }));
  return (
    <>
      <Line text={vm.pool} />
      <SwitchLine {...vm.approval} onPress={() => edit(({ designApproval: on }) => ({ designApproval: !on }))} />
      {vm.rows.map(({ person: { id, name, meta }, brands, needsBrand }) => (
        <View key={id} style={layout.apart}>
          <PersonRow
            name={name}
            meta={meta}
            end={<GhostChange danger label={label} a11y={joinA11y(label, name)} onPress={() => remove(id)} />}
          />
          <MultiChips chips={brands} onToggle={(brand) => toggle(id, brand)} />
          {needsBrand && <Line text={t('team_rules.pick_brands')} variant="caption" ink="warning" />}
        </View>
      ))}
      <Line text={vm.none} ink="tertiary" />
      <Line text={vm.noBrands} ink="tertiary" />
      {vm.canAdd && (
        <GhostButton icon="plus" label={t('team_rules.add_person')} onPress={() => onPick({ kind: 'design' })} />
      )}
    </>
  );
}
