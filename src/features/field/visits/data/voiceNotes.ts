/*
 * Uploads a recording to storage, then asks the server to transcribe it by its path. The upload
 * has to finish first, because the request carries only that path and the visit id.
 */
import { recordOf, trimmedOf } from '@/core/feature/parse';
import { uploadToStorage } from '@/core/net/direct';
import { clock } from '@/platform/clock/clock';

import { demandSignedInId } from '../../base/fieldUser';
import { postHosted } from '../../base/hosted';
import { isNetworkError } from '../../base/requestErrors';
import { getLocalVisit } from '../../workday/localVisits';

async function transcribeVisit(visitId: string, uri: string): Promise<string> {
  const path = `${visitId}/${demandSignedInId()}/${clock.now()}.m4a`;
  await uploadToStorage({ bucket: 'visit-audio', path, uri, contentType: 'audio/m4a' });
  const answer = recordOf(
    await postHosted('/functions/v1/crm-transcribe-visit', { audio_path: path, visit_id: visitId }),
  );
  // The summary wins; the raw transcript serves only when the summary is missing or blank.
  const text = trimmedOf(answer['summary']) ?? trimmedOf(answer['raw_transcript']);
  if (!text) throw new Error('no_speech');
  return text;
}

/** The words of a recording. Null: the server cannot have it now. */
export async function sendVoiceNote(visitId: string, uri: string): Promise<string | null> {
  const local = getLocalVisit(visitId);
  // A local visit that has no server id yet gives null without uploading. Network errors also
  // become null, while others reach the caller.
  const serverId = local ? local.server_id : visitId;
  try {
    if (serverId) return await transcribeVisit(serverId, uri);
  } catch (error) {
    if (!isNetworkError(error)) throw error;
  }
  return null;
}
