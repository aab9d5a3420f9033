import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';

import { FileViewerScreen } from './FileViewerScreen';

/** `/file/<id>?title=…`: a parameter that is given twice counts as missing. */
export function FileRoute() {
  const { id, title } = useLocalSearchParams();
  return <FileViewerScreen fileId={textOf(id) ?? ''} title={textOf(title) ?? undefined} />;
}
