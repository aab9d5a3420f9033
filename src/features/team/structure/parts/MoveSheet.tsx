/*
 * Leads one move through three steps inside a single sheet: what to move, the new manager, and the
 * confirmation. The step is not stored anywhere; it follows from which of `mode` and `to` are
 * still null. The move model supplies the people and the words for each step, and the confirmed
 * choice goes to `onMove`. The sheet then hides itself and leaves it to the parent, through
 * `onClosed`, to take it out of the screen.
 */
import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import { Line } from '../../kit/Line';
import { PersonChoices } from '../../kit/PersonChoices';
import { SheetHead } from '../../kit/SheetHead';
import type { MoveMode } from '../data/parseStructure';
import type { StructureTree } from '../model/buildTree';
import { confirmLines, managerChoices, personSheet } from '../model/moveVM';

interface Props {
  ctx: ViewContext;
  tree: StructureTree;
  id: string;
  online: boolean;
  busy: boolean;
  /** The sheet closes when it has answered, whatever came of it. */
  onMove: (manager: string, mode: MoveMode) => Promise<unknown>;
  onClosed: () => void;
}

/** Who moves, under whom, and the confirmation. Made anew for each move. */
export function MoveSheet({ ctx, id, online, busy, onMove, onClosed, ...now }: Props) {
  const { t } = ctx;
  // the tree from before the move: the words must not change while the sheet is leaving
  const [tree] = useState(now.tree);
  const [isOpen, setIsOpen] = useState(true);
  // With `mode` null the first step shows. With `mode` 'person' and `to` null the list of managers
  // shows. With both set the confirmation shows.
  const [mode, setMode] = useState<MoveMode | null>(null);
  // The Back button clears only this, so the user lands on the manager list again with the mode
  // and the search text as they were.
  const [to, setTo] = useState<string | null>(null);
  const [search, setSearch] = useState('');
  const person = personSheet(ctx, tree, id);
  // This return has to stay below all the hooks, since React needs the same hooks to run on each
  // render.
  if (!person) return null;

  const isChoosing = mode !== null && to === null;
  const title = isChoosing ? t('team_rules.structure_pick_manager') : person.name;
  // Only hides the sheet. The component stays mounted until the parent reacts to `onClosed`, so
  // its state is still there while it leaves.
  const close = () => setIsOpen(false);
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={isOpen}
      accessibilityLabel={title}
      onClose={close}
      onClosed={onClosed}
      header={<SheetHead title={title} search={isChoosing ? { value: search, onChange: setSearch } : undefined} />}
    >
      <SheetBody>
        {mode === null && (
          <>
            <Line text={person.reportsTo} variant="body" />
            <GhostButton
              icon="person"
              label={t('team_rules.structure_move_person')}
              onPress={() => setMode('person')}
            />
            {person.canMoveTeam && (
              <GhostButton icon="users" label={t('team_rules.structure_move_team')} onPress={() => setMode('team')} />
            )}
            <Line text={person.teamExplain} />
          </>
        )}
        {isChoosing && <PersonChoices people={managerChoices(ctx, tree, id, mode, search)} onPick={setTo} />}
        {mode !== null && to !== null && (
          <>
            {confirmLines(ctx, tree, id, mode, to).map((line, at) => (
              <Line key={line} text={line} variant="body" ink={at === 0 ? 'primary' : 'secondary'} />
            ))}
            {!online && <Line text={t('team_rules.offline_note')} ink="warning" />}
            <PulseCta
              label={t('team_rules.structure_confirm')}
              disabled={!online}
              busy={busy}
              onPress={() => void onMove(to, mode).then(close)}
            />
            <GhostButton label={t('common.back')} disabled={busy} onPress={() => setTo(null)} />
          </>
        )}
      </SheetBody>
    </PulseSheet>
  );
}
