import type { Audio } from '@/platform/audio/port';

const loadAudio = async (): Promise<Audio | null> => (await import('@/platform/audio/audio')).audio;

/** Lets a lesson's video be heard on a silent phone. Answers whether it worked; the video plays either way. */
export async function enableVideoAudio(load: () => Promise<Audio | null> = loadAudio): Promise<boolean> {
  try {
    const audio = await load();
    await audio?.setMode('play');
    return audio !== null;
  } catch {
    return false;
  }
}
