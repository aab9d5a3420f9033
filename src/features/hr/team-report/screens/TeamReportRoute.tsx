import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { FileViewerScreen } from '@/ui/files/FileViewerScreen';

import { fetchReportPdfUrl } from '../report';

/** "/requests/team-report?id=…&period=…&title=…": the report behind a team request. It is not for passing on. */
export function TeamReportRoute() {
  const params = useLocalSearchParams();
  const id = textOf(params['id']) ?? '';
  const period = params['period'] === 'since_start' ? 'since_start' : 'last6';
  return (
    <FileViewerScreen
      fileId={`team-report-${id}-${period}`}
      title={textOf(params['title']) ?? undefined}
      loadUrl={() => fetchReportPdfUrl(id, period)}
    />
  );
}
