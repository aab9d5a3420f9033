import { recordOf } from '@/core/feature/parse';
import { authenticate, capability } from '@/core/lock/biometrics';
import { bffFetch } from '@/core/net/bff';

/** The signer's image on the server. Null when there is none, `unknown` when the server cannot be asked now. */
export async function readSignature(): Promise<{ readonly uri: string } | null | 'unknown'> {
  try {
    const { body } = await bffFetch('/hr/signature');
    const { mime, image_base64: image } = recordOf(recordOf(body)['signature']);
    return typeof mime === 'string' && typeof image === 'string' ? { uri: `data:${mime};base64,${image}` } : null;
  } catch {
    return 'unknown';
  }
}

/** Makes sure that the one who signs holds the phone. A phone without any lock has nothing to ask for. */
export async function confirmSigning(phone = { authenticate, capability }): Promise<boolean> {
  const result = await phone.authenticate({ passcode: true });
  if (result !== 'unavailable') return result === 'ok';
  return !(await phone.capability()).enrolled; // else the question itself has failed
}
