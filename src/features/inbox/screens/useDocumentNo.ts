import { useEffect, useState } from 'react';

import { fetchNextDocumentNo } from '../model/register';

const EMPTY = { value: '', fetched: false, edited: false };

/**
 * The number of an approval in the register. The field shows once the server has proposed one, and what the approver
 * leaves as proposed is not sent: the server then counts on by itself.
 */
export function useDocumentNo(show: boolean, fetchAllowed: boolean, decisionKind: string) {
  const [{ value, fetched, edited }, setField] = useState(EMPTY);
  useEffect(() => {
    if (!show || !fetchAllowed) return undefined;
    let isWanted = true;
    async function propose(): Promise<void> {
      const next = await fetchNextDocumentNo();
      if (!isWanted || next === null) return;
      // a refused number would be refused again
      const startsAnew = decisionKind.startsWith('failed');
      setField((field) =>
        field.edited && !startsAnew ? { ...field, fetched: true } : { value: next, fetched: true, edited: false },
      );
    }
    void propose();
    return () => {
      isWanted = false;
    };
  }, [show, fetchAllowed, decisionKind]);
  return {
    shown: fetched && show,
    value,
    toSend: (edited && value.trim()) || null,
    onChange: (text: string): void => setField((field) => ({ ...field, value: text, edited: true })),
  };
}
