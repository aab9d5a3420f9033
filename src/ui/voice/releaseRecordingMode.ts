import { audio } from '@/platform/audio/audio';

/** The phone plays sound as usual again. Never rejects. */
export async function releaseRecordingMode(): Promise<void> {
  await audio?.setMode('play').catch(() => undefined);
}
