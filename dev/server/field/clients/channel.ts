import type { State } from '../../area';
import { clientsOf } from '../../company/clients';
import { type Line, linesOf } from '../../company/ledger';
import type { Client } from '../../company/records';
import { dayAt } from '../../sampleTime';
import { shownName } from './listing';
import { accountHolder } from './profileRecords';

/** The pharmacies that have an account in the ordering channel, merged ones too. */
export const channelAccounts = (state: State): Client[] =>
  [...clientsOf(state).values()].filter(({ cust_acc }) => cust_acc);

export const accountsOf = (state: State, client: Client) =>
  channelAccounts(state)
    .filter(({ id }) => accountHolder(state, id)?.id === client.id)
    .map((account) => ({ pharmacy_key: account.id, name: shownName(account) }));

/** What was delivered to a client's accounts in the last days, oldest first. */
export function channelLines(state: State, client: Client, days: number): readonly Line[] {
  const keys = new Set(accountsOf(state, client).map(({ pharmacy_key }) => pharmacy_key));
  if (keys.size === 0) return [];
  return linesOf(state, { source: 'channel', from: dayAt(state, -days) }).filter(({ invoice }) =>
    keys.has(invoice.customer),
  );
}
