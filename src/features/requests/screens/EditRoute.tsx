import { Redirect, useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { editFormPath, REQUESTS_PATH, requestPath } from '../links';
import { useServices } from '../useServices';

/** Sends a link to a request on the phone on to the form in which it can be corrected. */
export function EditRoute() {
  const { rowId } = useLocalSearchParams();
  return <EditDispatcher rowId={textOf(rowId) ?? ''} />;
}

function EditDispatcher({ rowId }: { rowId: string }) {
  const { snapshot } = useServices();
  if (snapshot.gated) return null;
  const row = snapshot.local.find(({ id }) => id === rowId);
  // the server lists it, though its answer was lost: there is nothing left to correct here
  if (row?.status === 'done' && row.serverId) return <Redirect href={requestPath(row.serverId)} />;
  return <Redirect href={(row && editFormPath(row.type, row.id)) ?? REQUESTS_PATH} />;
}
