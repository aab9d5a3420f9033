import { useCallback } from 'react';

import { useScreenRead } from '@/core/feature/useScreenRead';
import { tx, type ViewContext } from '@/core/format/viewContext';

import { LetterSheetPlaceholder } from './letter/LetterSheet';
import { fetchOwnerLetter } from './letter/ownerLetter';
import { OwnerLetterView } from './letter/OwnerLetterView';
import { ownerLetterVM } from './letter/ownerLetterVM';
import { readSignature } from './signature';

interface Props {
  ctx: ViewContext;
  type: string;
  id: string;
}

/** What the owner signs, with the signature that it will carry. Without an answer there is nothing: he can decide all the same. */
export function OwnerLetter({ ctx, type, id }: Props) {
  const load = useCallback(async () => {
    const [letter, signature] = await Promise.all([fetchOwnerLetter(type, id), readSignature()]);
    return letter && { letter, signature: signature === 'unknown' ? null : (signature?.uri ?? null) };
  }, [type, id]);
  const { phase, data } = useScreenRead(load, { onFocus: true }); // he may come back from saving a signature
  if (phase === 'loading') return <LetterSheetPlaceholder label={tx(ctx, 'owner.letter_loading') ?? undefined} />;
  const vm = data && ownerLetterVM(ctx, data.letter);
  return vm && <OwnerLetterView vm={vm} signature={data.signature} />;
}
