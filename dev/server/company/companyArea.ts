import type { Area, Json, State } from '../area';
import { idOf } from '../people';
import { clientIdOf } from './clientId';
import { holdersOf } from './clients';
import { putFlag } from './flags';
import { leaveAtStart } from './leave';
import { type NewInvoice, addInvoice } from './ledger';
import { sampleFlags } from './seed/sampleFlags';

function invoice(
  state: State,
  { source = 'channel', customer = 22, seller, lines = [{ sku: 'CARD-10', pieces: 10 }] }: Json,
) {
  if (source !== 'channel' && source !== 'erp') throw new Error('the source is "channel" or "erp"');
  const id = typeof customer === 'number' ? clientIdOf(customer) : String(customer);
  const wanted = { source, customer: id, lines: lines as NewInvoice['lines'] } as const;
  if (!wanted.lines.every(({ pieces }) => Number.isInteger(pieces))) throw new Error('each line needs its pieces');
  if (source === 'erp') return addInvoice(state, wanted);
  return addInvoice(state, { ...wanted, seller: seller ? idOf(seller as string) : (holdersOf(state, id)[0] ?? null) });
}

/** The sample company answers no request itself. It is listed after the requests, whose leave its visits keep clear of. */
export const companyArea: Area = {
  name: 'company',
  seed(state) {
    leaveAtStart(state);
    for (const flag of sampleFlags(state)) putFlag(state, flag, Date.parse(flag.raised_at));
  },
  controls: {
    /** Adds an invoice to today: {source?, customer? (a client's number or id, a depot's key), seller?, lines?: [{sku, pieces}]}. */
    invoice,
  },
};
