/*
 * Moves payslip bodies between the server, the `vault_payslips` table and the callers. Reads and
 * requests ask `withheld` first and hand back its refusal in place of a value; a null value means
 * that access was granted but nothing was found. A fetched payslip and a newly received receipt
 * both reach the table through `storePayslip`, which ties the row to its owner.
 */
import { localFailure } from '@/core/feature/failureOf';
import { isRecord, type JsonRecord, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { appApi, type Road } from '@/core/feature/roads';
import { type SensitiveRead, withheld } from '@/core/lock/sensitiveRead';
import { pathOf } from '@/core/net/paths';
import { isoTime, parseJson, vault } from '@/core/storage/vault';
import { textWithoutMoney } from '@/core/storage/withoutMoney';

// The only way to a payslip's figures. The locks are asked when a call starts; the server's failures are thrown.

export function readPayslip(id: string): SensitiveRead<unknown> {
  const refusal = withheld(true);
  if (refusal) return refusal;
  const owner = vault.owner();
  if (!owner || !vault.vaultWritable()) return { value: null };
  const sql = 'SELECT body FROM vault_payslips WHERE id = ? AND owner_id = ?';
  // A missing row and a body that yields nothing both become null, so callers have one empty case
  // to handle.
  return { value: parseJson(vault.getDb().first<{ body: string }>(sql, [id, owner])?.body) ?? null };
}

function storePayslip(payslip: JsonRecord, owner: string | null): void {
  const id = textOf(payslip['id']);
  // an answer that finds another employee on the phone must not go into their vault
  if (!id || !owner || owner !== vault.owner() || !vault.vaultWritable()) return;
  // A conflicting row is replaced whole, so the body passed in must be complete and not just the
  // changed fields.
  vault
    .getDb()
    .run('INSERT OR REPLACE INTO vault_payslips (id, owner_id, period, revision, body) VALUES (?, ?, ?, ?, ?)', [
      id,
      owner,
      textOf(payslip['period']),
      numberOf(payslip['revision']),
      textWithoutMoney(payslip, ['earnings', 'deductions']),
    ]);
}

export async function fetchPayslip(id: string): Promise<SensitiveRead<unknown>> {
  const refusal = withheld(true);
  if (refusal) return refusal;
  // Read before the request, so that `storePayslip` can compare it with whoever owns the vault
  // when the answer arrives.
  const owner = vault.owner();
  const body = await realReadPorts.request('GET', pathOf('/payslips', id));
  // The time of saving is added to the stored copy only; the caller gets the body as it came.
  if (isRecord(body)) storePayslip({ ...body, _saved_at: isoTime(vault.now()) }, owner);
  return { value: body ?? null };
}

/** The time in the answer to a receipt. */
export const receivedAtOf = (answer: unknown): string | null => textOf(recordOf(answer)['received_at']);

/** An answer without its time is none. */
export const postReceipt: Road = async (...write) => {
  if (withheld(true)) return localFailure('gated');
  const reply = await appApi(...write);
  return reply.kind === 'ok' && !receivedAtOf(reply.body) ? localFailure('error', 'unreadable', true) : reply;
};

export function storeReceipt(id: string, received_at: string | null): void {
  // With no stored copy, or a withheld one, there is nothing to mark and the receipt is left out.
  const stored = readPayslip(id);
  if ('value' in stored && isRecord(stored.value)) storePayslip({ ...stored.value, received_at }, vault.owner());
}

/**
 * The history is not written to the vault, so each call needs the server.
 */
export const fetchPayslipHistory = async (): Promise<SensitiveRead<unknown>> =>
  withheld(true) ?? { value: (await realReadPorts.request('GET', '/payslips/summary')) ?? null };
