/*
 * Shows the team structure, as one tree that can be changed or as several that are only read,
 * depending on the kind of data that was read. A press on a row stores that person's id, which
 * mounts the move sheet. Moves and undos both go through `change`, which sends the write and sets
 * the outcome shown above the scrolling part. The search text is kept here because all the trees
 * share it.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { ME_PATH } from '@/features/me/links';
import { SearchField } from '@/ui/form/SearchField';

import { HistoryBlock } from '../../kit/HistoryBlock';
import { NoticeLine } from '../../kit/NoticeLine';
import { RULES_FRAME_TEXTS } from '../../kit/rulesFrameTexts';
import { TeamFrame } from '../../kit/TeamFrame';
import { useTeamScreen } from '../../kit/useTeamScreen';
import { useTeamWrite } from '../../kit/useTeamWrite';
import { parseStructure } from '../data/parseStructure';
import { structureWrites } from '../data/structureWrites';
import { useTeamStructureRead } from '../data/useTeamStructureRead';
import { buildTree } from '../model/buildTree';
import { moveHistoryVM } from '../model/moveHistoryVM';
import { structureRefusal } from '../model/moveVM';
import { MoveSheet } from '../parts/MoveSheet';
import { TreeBlock } from '../parts/TreeBlock';
import { UndoBar } from '../parts/UndoBar';

export function TeamStructureScreen() {
  const screen = useTeamScreen(ME_PATH);
  const { ctx, online } = screen;
  const { t } = ctx;
  const read = useTeamStructureRead();
  const { data } = read;
  // Only the kind 'edit' carries an undo, so the bar does not appear where the trees are just
  // read.
  const last = data?.kind === 'edit' ? data.undo : null;
  const { busy, notice, refuse, send } = useTeamWrite(
    read,
    parseStructure,
    (failure) => structureRefusal(ctx, failure),
    last?.batch_id,
  );
  const [query, setQuery] = useState('');
  // The id of the person whose sheet is mounted. It goes back to null only when the sheet reports
  // that it has closed, so each move starts with fresh sheet state.
  const [moving, setMoving] = useState<string | null>(null);
  // Set from the result of an undo, never from a move, and cleared before the next write.
  const [isUndone, setUndone] = useState(false);
  // Before the data is there this gives an empty list. The memo keeps the trees the same objects
  // while someone types in the search, so they are not built again for each letter.
  const trees = useMemo(
    () => (data?.kind === 'edit' ? [data.structure] : (data?.managers ?? [])).map(buildTree),
    [data],
  );
  // Null where the structure is only read. This one value then withholds both the press on a row
  // and the move sheet.
  const own = data?.kind === 'edit' ? trees[0] : null;

  // Clears both outcomes together, the error and the undo message, so that neither outlives the
  // action it belongs to. It runs before each write and on a pull to refresh.
  function clearNotice(): void {
    refuse(null);
    setUndone(false);
  }
  // Resolves to true only for a write that ended as 'done'. The undo button feeds that straight
  // into `setUndone`, so a refused or unsure undo shows no success. The move sheet ignores the
  // value and closes either way.
  async function change(write: OnlineWrite): Promise<boolean> {
    clearNotice();
    const end = await send(write);
    // the sheet with the same button has closed
    if (end?.kind === 'unsure') refuse(t('team_rules.structure_err_generic'));
    return end?.kind === 'done';
  }

  // above what scrolls: a move is made from any row, however far down
  const outcome = (notice || isUndone || last) && (
    <View style={{ gap: 8, paddingHorizontal: 16, paddingVertical: 6 }}>
      <NoticeLine error={notice} saved={isUndone && t('team_rules.structure_undone')} />
      {last && (
        <UndoBar
          key={last.batch_id}
          ctx={ctx}
          undo={last}
          disabled={busy || !online}
          onUndo={() => void change(structureWrites.undo(last.batch_id)).then(setUndone)}
        />
      )}
    </View>
  );
  return (
    <TeamFrame
      screen={screen}
      read={read}
      title="team_rules.structure_title"
      texts={RULES_FRAME_TEXTS}
      top={outcome}
      onPull={clearNotice}
    >
      {({ history }) => (
        <>
          <SearchField placeholder={t('team_rules.search')} value={query} onChange={setQuery} />
          {trees.map((tree) => (
            <TreeBlock key={tree.root.id} ctx={ctx} tree={tree} query={query} onOpen={own ? setMoving : undefined} />
          ))}
          <HistoryBlock
            fixed
            title={t('team_rules.structure_history_title')}
            none={t('team_rules.structure_history_none')}
            rows={moveHistoryVM(ctx, history, trees.length > 1)}
          />
          {own && moving && (
            <MoveSheet
              ctx={ctx}
              tree={own}
              id={moving}
              online={online}
              busy={busy}
              onMove={(manager, mode) => change(structureWrites.move(moving, manager, mode))}
              onClosed={() => setMoving(null)}
            />
          )}
        </>
      )}
    </TeamFrame>
  );
}
