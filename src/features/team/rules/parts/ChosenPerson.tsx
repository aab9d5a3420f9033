/*
 * Shows the chosen person with a button to change them, or a single pick button while nobody is
 * chosen. Both buttons call the same onPick, so the parent decides what a pick is for.
 */
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { joinA11y } from '@/ui/text/joinA11y';

import { GhostChange } from '../../kit/GhostChange';
import { PersonRow } from '../../kit/PersonRow';
import type { PersonLines } from '../../kit/personVM';

export function ChosenPerson({ person, onPick }: { person: PersonLines | null; onPick: () => void }) {
  const t = useT();
  if (!person) return <GhostButton icon="person" label={t('team_rules.pick_person')} onPress={onPick} />;
  const change = t('team_rules.change');
  const action = <GhostChange label={change} a11y={joinA11y(change, person.name)} onPress={onPick} />;
  return <PersonRow name={person.name} meta={person.meta} end={action} />;
}
