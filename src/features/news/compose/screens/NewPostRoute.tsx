import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { ComposerScreen } from './ComposerScreen';

/** With `?edit=` it reopens that row of the queue. */
export function NewPostRoute() {
  const editRow = textOf(useLocalSearchParams()['edit']);
  return <ComposerScreen key={editRow} mode={{ kind: 'new', editRow }} />;
}
