import { recordOf, textOf } from '@/core/feature/parse';
import { authenticate, capability } from '@/core/lock/biometrics';
import { bffFetch } from '@/core/net/bff';

export interface SavedSignature {
  /** The image itself. */
  readonly uri: string;
  readonly savedAt: string | null;
}

/** The signer's image on the server; null when there is none. */
export async function fetchSignature(): Promise<SavedSignature | null> {
  const { body } = await bffFetch('/hr/signature');
  const { mime, image_base64: image, saved_at: savedAt } = recordOf(recordOf(body)['signature']);
  if (typeof mime !== 'string' || typeof image !== 'string') return null;
  return { uri: `data:${mime};base64,${image}`, savedAt: textOf(savedAt) };
}

/** `unknown`: the server cannot be asked now. */
export const readSignature = (): Promise<SavedSignature | null | 'unknown'> =>
  fetchSignature().catch(() => 'unknown' as const);

/** Makes sure that the one who signs holds the phone. A phone without any lock has nothing to ask for. */
export async function confirmSigning(phone = { authenticate, capability }): Promise<boolean> {
  const result = await phone.authenticate({ passcode: true });
  if (result !== 'unavailable') return result === 'ok';
  return !(await phone.capability()).enrolled; // else the question itself has failed
}
