import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { ME_PATH } from '@/features/me/links';
import { SearchField } from '@/ui/form/SearchField';

import { HistoryBlock } from '../../kit/HistoryBlock';
import { type Notice, NoticeLine } from '../../kit/NoticeLine';
import { RULES_FRAME_TEXTS } from '../../kit/rulesFrameTexts';
import { TeamFrame } from '../../kit/TeamFrame';
import { useTeamScreen } from '../../kit/useTeamScreen';
import type { MoveMode } from '../data/parseStructure';
import { useTeamStructureRead } from '../data/useTeamStructureRead';
import { buildTree } from '../model/buildTree';
import { moveHistoryVM } from '../model/moveHistoryVM';
import { structureError } from '../model/moveVM';
import { MoveSheet } from '../parts/MoveSheet';
import { TreeBlock } from '../parts/TreeBlock';
import { UndoBar } from '../parts/UndoBar';

export function TeamStructureScreen() {
  const screen = useTeamScreen(ME_PATH);
  const { ctx, online } = screen;
  const { t } = ctx;
  const read = useTeamStructureRead();
  const { data } = read;
  const { busy, run } = useSend();
  const [query, setQuery] = useState('');
  const [moving, setMoving] = useState<string | null>(null);
  const [notice, setNotice] = useState<Notice | null>(null);
  const trees = useMemo(
    () => (data?.kind === 'edit' ? [data.structure] : (data?.managers ?? [])).map(buildTree),
    [data],
  );
  const own = data?.kind === 'edit' ? trees[0] : null;
  const last = data?.kind === 'edit' ? data.undo : null;

  async function move(id: string, manager: string, mode: MoveMode): Promise<void> {
    setNotice(null);
    const result = await run(() => read.move(id, manager, mode));
    if (result?.ok === false)
      setNotice({
        kind: 'error',
        text: result.forbidden ? t('team_rules.err_forbidden') : structureError(ctx, result.codes),
      });
  }
  async function undo(batch: string): Promise<void> {
    setNotice(null);
    const result = await run(() => read.undo(batch));
    if (!result) return;
    if (result.ok) return setNotice({ kind: 'saved', text: t('team_rules.structure_undone') });
    setNotice({ kind: 'error', text: structureError(ctx, result.codes) });
    await read.reload();
  }

  // above what scrolls: a move is made from any row, however far down
  const outcome = (notice ?? last) && (
    <View style={{ gap: 8, paddingHorizontal: 16, paddingVertical: 6 }}>
      <NoticeLine notice={notice} />
      {last && (
        <UndoBar
          key={last.batch_id}
          ctx={ctx}
          undo={last}
          disabled={busy || !online}
          onUndo={() => void undo(last.batch_id)}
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
      onPull={() => setNotice(null)}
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
              onMove={(manager, mode) => move(moving, manager, mode)}
              onClosed={() => setMoving(null)}
            />
          )}
        </>
      )}
    </TeamFrame>
  );
}
