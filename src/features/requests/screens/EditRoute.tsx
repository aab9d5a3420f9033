import { Redirect, useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { editFormPath, REQUESTS_PATH } from '../links';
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
  return <Redirect href={(row && editFormPath(row.type, row.id)) ?? REQUESTS_PATH} />;
}
