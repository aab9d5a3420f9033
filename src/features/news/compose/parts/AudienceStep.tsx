/*
 * Draws the step where the kind of post and its audience are chosen, with chips for a list that
 * can be ticked and a slot for the picker of people. It keeps no state: its controls send partial
 * drafts through `onChange`, and the outcome comes back in `vm` and `draft`.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { AudienceChoices } from '@/ui/form/AudienceChoices';
import { FieldError } from '@/ui/form/FieldError';
import { FormField } from '@/ui/form/FormField';
import { KindCards } from '@/ui/form/KindCards';
import { MultiChips } from '@/ui/form/MultiChips';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { Pill } from '@/ui/status/Pill';
import { StateCard } from '@/ui/status/StateCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { RowText } from '../../parts/RowText';
import { Toast } from '../../parts/Toast';
import type { AudienceVM } from '../model/audienceVM';
import { type NewsDraft } from '../model/draft';
import { Quiet } from './Quiet';

interface Props {
  vm: AudienceVM;
  /**
   * Read only for the list that a chip is toggled in; which chips are drawn comes from `vm`.
   */
  draft: NewsDraft;
  /**
   * Marks the chips as invalid and is written below them as well, so it still shows when the
   * audience has no chips.
   */
  error: string | null;
  /**
   * Gets only the fields that change, so the caller has to merge them into the draft it holds.
   */
  onChange: (change: Partial<NewsDraft>) => void;
  /** The picker of named people. */
  children: ReactNode;
}

export function AudienceStep({ vm, draft, error, onChange, children }: Props) {
  const { tree, picker } = vm;
  // This takes the place of the whole step, kind cards and picker included, and the screen
  // disables its button in the same case.
  if (vm.noTeam) return <StateCard icon="users" {...vm.noTeam} />;
  // The chips write to the draft field that `picker.list` names, so one block serves more than one
  // list.
  return (
    <>
      <KindCards kinds={vm.kinds} onSelect={(kind) => onChange({ kind })} />
      <Text variant="heading" accessibilityRole="header">
        {vm.title}
      </Text>
      {vm.segments && <AudienceChoices choices={vm.segments} onSelect={(audience) => onChange({ audience })} />}
      {tree && (
        <PulseCard>
          <PressRow accessibilityLabel={joinA11y(tree.title, tree.sub, tree.fixed)} style={styles.tree}>
            <Tile tone="trust" icon="users" />
            <RowText title={tree.title} meta={tree.sub} />
            <Pill pill={{ tone: 'stone', label: tree.fixed }} />
          </PressRow>
        </PulseCard>
      )}
      {picker && (
        <FormField label={picker.label}>
          <MultiChips
            chips={picker.chips}
            invalid={error !== null}
            onToggle={(id) => onChange({ [picker.list]: toggled(draft[picker.list], id) })}
          />
        </FormField>
      )}
      <FieldError text={error} />
      <Toast text={vm.reach} />
      {children}
      <Quiet text={vm.note} />
    </>
  );
}

const styles = StyleSheet.create({ tree: { padding: 14 } });
