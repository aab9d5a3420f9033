import { expect, onTestFinished, test, vi } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { setSensitiveGate } from '@/core/lock/sensitiveGate';
import { setOfflineOwner } from '@/core/storage/offlineOwner';
import { readLibraryBytes } from '@/core/sync/library/libraryReads';
import { parsePayslipBody } from '@/features/payroll/payslips/data/payslip';
import { fetchPayslip, readPayslip } from '@/features/payroll/payslips/data/payslipVault';
import { receiptWrite } from '@/features/payroll/payslips/data/receiptWrite';
import { realSavePdfPorts, savePdf } from '@/features/payroll/payslips/data/savePdf';

import { idOf } from '../people';
import { monthAt } from '../sampleTime';
import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';
import { correctPayslip } from './payslips';

test('a payslip is for its employee, behind the lock, and a correction brings its own PDF', async () => {
  const server = await signedInApp(1003);
  onTestFinished(async () => {
    setSensitiveGate(null);
    await server.stop();
  });
  const id = `ps-1003-${monthAt(server.state, -1)}`;
  setSensitiveGate(null);
  expect([await fetchPayslip(id), readPayslip(id)]).toEqual([{ denied: true }, { denied: true }]);

  setSensitiveGate(() => true);
  async function savedText(): Promise<string> {
    const { value } = (await fetchPayslip(id)) as { value: unknown };
    let text = '';
    const share = async (_name: string, bytes: Uint8Array) => Boolean((text = Buffer.from(bytes).toString()));
    await savePdf({ ...realSavePdfPorts(async () => true), isOnline: () => true, share }, parsePayslipBody(value)!);
    return text;
  }
  expect(await savedText()).toContain('IQD 1,005,000');
  correctPayslip(server.state, id);
  expect(await savedText()).toContain('IQD 1,030,000');
  const finger = vi.fn(async () => 'ok' as const);
  vi.spyOn(console, 'error').mockReturnValueOnce(); // this fetch prints every request that fails
  server.controls.fail({ path: `/payslips/${id}/received`, method: 'POST', status: 504, applied: true });
  const [send, receipt] = [createSender(), receiptWrite(id, finger)];
  expect([(await send(receipt)).kind, (await send(receipt)).kind]).toEqual(['unsure', 'done']);
  expect(finger).toHaveBeenCalledOnce();
  expect(readPayslip(id)).toMatchObject({ value: { received_at: expect.any(String), _saved_at: expect.any(String) } });

  // another employee takes the phone while an answer is on its way
  const other = `ps-1003-${monthAt(server.state, -2)}`;
  const late = fetchPayslip(other);
  setOfflineOwner('1007');
  await late;
  expect([readPayslip(id), readPayslip(other)]).toEqual([{ value: null }, { value: null }]);
  setOfflineOwner(idOf(1003));
  expect(readPayslip(other)).toEqual({ value: null });

  setSensitiveGate(null);
  expect(readLibraryBytes('payslips', id, { payrollSensitive: true })).toEqual({ denied: true });
  const ali = testPhone(server, 1007);
  for (const path of [`/payslips/${id}`, `/files/${id}-r1/url`, '/files/d-1003-id/url', '/owner/payroll']) {
    expect((await ali.ask('GET', path)).status, path).toBe(404);
  }
});
