import { useLocalSearchParams } from 'expo-router';

import { FileViewerScreen } from './FileViewerScreen';

const textOf = (parameter: unknown): string => (typeof parameter === 'string' ? parameter : '');

export function FileRoute() {
  const { id, title } = useLocalSearchParams();
  return <FileViewerScreen fileId={textOf(id)} title={textOf(title) || undefined} />;
}
