/*
 * Opens a sheet with a searchable list of people and writes the chosen one into the draft. The
 * picker's kind decides both who is offered and which part of the draft changes. A pick or a
 * dismissal just sets isOpen to false; the parent hears of it through onClosed, which is handed to
 * the sheet, and has to keep this mounted until then.
 */
import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import { PersonChoices } from '../../kit/PersonChoices';
import type { Person } from '../../kit/PersonSchema';
import { namedLike, personVM } from '../../kit/personVM';
import { SheetHead } from '../../kit/SheetHead';
import type { RulesSettings } from '../data/parseTeamRules';
import { addableMembers, type RulesDraft, standinChoices } from '../data/rulesDraft';
import type { EditDraft, Picker } from './sectionProps';

interface Props {
  ctx: ViewContext;
  picker: Picker;
  settings: RulesSettings;
  draft: RulesDraft;
  edit: EditDraft;
  onClosed: () => void;
}

/**
 * Turns a pick into the part of the draft that changes. For short, the row of the picker's team
 * gets the person; for standin, the dates stay as they are. For design, an older row of the same
 * person is dropped first, so the pick cannot double them, and the new row goes last without
 * brands.
 */
function picked(draft: RulesDraft, picker: Picker, person: Person): Partial<RulesDraft> {
  if (picker.kind === 'short')
    return { short: draft.short.map((row) => (row.team_label === picker.team ? { ...row, person } : row)) };
  if (picker.kind === 'standin') return { standin: { ...draft.standin, person } };
  return { design: [...draft.design.filter((row) => row.person.id !== person.id), { person, brand_ids: [] }] };
}

/** Made anew for each pick, so it starts without a search. */
export function PersonPicker({ ctx, picker, settings, draft, edit, onClosed }: Props) {
  const [isOpen, setIsOpen] = useState(true);
  const [search, setSearch] = useState('');
  const title = ctx.t(picker.kind === 'design' ? 'team_rules.add_person' : 'team_rules.pick_person');
  const candidates = {
    short: settings.candidates.leads,
    standin: standinChoices(settings),
    design: addableMembers(settings, draft),
  };
  const found = candidates[picker.kind].filter(namedLike(search));
  function onPick(id: string): void {
    // An id that is not in the filtered list changes nothing, but the sheet closes all the same.
    const person = found.find((each) => each.id === id);
    if (person) edit((held) => picked(held, picker, person));
    setIsOpen(false);
  }
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={isOpen}
      accessibilityLabel={title}
      onClose={() => setIsOpen(false)}
      onClosed={onClosed}
      header={<SheetHead title={title} search={{ value: search, onChange: setSearch }} />}
    >
      <SheetBody>
        <PersonChoices people={found.map((person) => personVM(ctx, person))} onPick={onPick} />
      </SheetBody>
    </PulseSheet>
  );
}
