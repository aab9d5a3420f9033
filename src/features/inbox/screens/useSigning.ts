import { useRef, useState } from 'react';

import { confirmSigning, readSignature } from '@/features/documents/signature';

/** Goes on only with a saved signature, and when its owner holds the phone. */
export function useSigning(onNoSignature: () => void) {
  const running = useRef(false);
  const [signing, setSigning] = useState(false);

  async function sign(then: () => void): Promise<void> {
    if (running.current) return;
    running.current = true;
    setSigning(true);
    try {
      // offline nobody knows: the server refuses an approval without a signature anyway
      if ((await readSignature()) === null) onNoSignature();
      else if (await confirmSigning()) then();
    } finally {
      running.current = false;
      setSigning(false);
    }
  }
  return { signing, sign };
}
