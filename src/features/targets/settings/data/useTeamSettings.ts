/*
 * Gives the screen its settings and the function that changes them. The read settings lie at the
 * bottom, and the changes kept by writeReducer are laid over them. A change goes to the sender,
 * which dispatches it at once, sends it and asks for a new read after a run of changes; that read
 * then replaces the accepted ones.
 */
import { useCallback, useEffect, useMemo, useReducer, useState } from 'react';

import { localFailure } from '@/core/feature/failureOf';
import { useWriteInTurn } from '@/core/feature/useWriteInTurn';
import { cryptoUuid } from '@/core/storage/randomValues';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesSource } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';

import { outcomeOf, targetsWrite } from '../../data/targetsWrite';
import { refreshScores } from '../../kpiRead';
import { applyChange, type SettingChange } from './change';
import { parseTeamSettings } from './teamSettings';
import { createSettingsWrites, NO_WRITES, writeReducer } from './writes';

const PATH = salesPaths.teamSettings;

/** The settings with every change of this screen in them, also those that the server has not answered yet. */
export function useTeamSettings() {
  const source = useSalesSource();
  const read = useSalesRead(PATH, { parse: parseTeamSettings });
  const [writes, dispatch] = useReducer(writeReducer, NO_WRITES);
  const { send } = useWriteInTurn();
  // Made once, because the count of writes in flight lives inside it and a new sender in a later
  // render would start from zero.
  const [sender] = useState(() =>
    createSettingsWrites({
      // quiet: the settings are read once after a run of changes, and not after each of them
      async put(body) {
        const end = await send(targetsWrite(source, 'PUT', PATH, body, { quiet: true }));
        return end ? outcomeOf(end) : localFailure('gated', 'gated', true);
      },
      dispatch,
      refresh() {
        source.touch();
        refreshScores();
      },
    }),
  );
  const { data, fetched } = read;
  useEffect(() => {
    // While the sender is stale, the data may be from before an accepted change. Dropping that
    // change now would bring the old value back on the screen.
    if (data && fetched && !sender.stale()) dispatch({ type: 'fresh' });
  }, [data, fetched, sender]);

  // Applied in the order in which they were begun, so a later change builds on the earlier ones.
  // Accepted changes stay in until 'fresh' removes them.
  const settings = useMemo(
    () => data && writes.pending.reduce((now, { change }) => applyChange(now, change), data.settings),
    [data, writes.pending],
  );
  const change = useCallback((next: SettingChange) => void sender.change(cryptoUuid(), next), [sender]);
  return { read, team: data?.team ?? null, settings, editable: data?.editable ?? false, writes, change };
}
