/*
 * Reads the post, the attachment and a title from the route and hands them to the file viewer,
 * which gets the file's address through `loadUrl`.
 */
import { useLocalSearchParams } from 'expo-router';

import { textOf } from '@/core/feature/parse';
import { FileViewerScreen } from '@/ui/files/FileViewerScreen';

import { fetchNewsAttachmentUrl } from '../data/fetchNewsAttachmentUrl';

export function NewsAttachmentRoute() {
  const params = useLocalSearchParams();
  // A missing parameter becomes an empty text.
  const [post, attachment] = [textOf(params['post']) ?? '', textOf(params['attachment']) ?? ''];
  return (
    <FileViewerScreen
      shareable
      fileId={attachment}
      title={textOf(params['title']) || undefined}
      loadUrl={() => fetchNewsAttachmentUrl(post, attachment)}
    />
  );
}
