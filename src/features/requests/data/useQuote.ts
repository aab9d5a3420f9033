import { useEffect, useRef, useState } from 'react';

import { useServicesEnv } from '../servicesEnv';
import { createQuoteClient, type QuoteInput, type QuoteState, realQuotePorts } from './quoteClient';

const NO_INPUT: QuoteInput = { leaveType: '', from: '', to: '' };

/** What the server makes of a leave, as the employee fills it in. */
export function useQuote(input: QuoteInput | null): QuoteState {
  const ports = useServicesEnv()?.quote ?? realQuotePorts;
  const [state, setState] = useState<QuoteState>({ status: 'idle' });
  const client = useRef<ReturnType<typeof createQuoteClient>>(null);
  useEffect(() => {
    const made = createQuoteClient(ports, setState);
    client.current = made;
    return made.dispose;
  }, [ports]);

  const { leaveType, from, to } = input ?? NO_INPUT;
  useEffect(() => client.current?.update({ leaveType, from, to }), [leaveType, from, to]);
  return state;
}
