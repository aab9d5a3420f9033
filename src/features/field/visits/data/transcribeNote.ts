import { recordOf, trimmedOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { files } from '@/platform/files/files';

/** The words of a recording, while the employee waits. Fails with the app API's own errors. */
export async function transcribeNote(uri: string): Promise<string> {
  const { body } = await bffFetch('/field/transcribe', {
    method: 'POST',
    body: await files.readUri(uri),
    headers: { 'Content-Type': 'audio/mp4' },
    timeoutMs: 60_000,
  });
  return trimmedOf(recordOf(body)['text']) ?? '';
}
