/*
 * Asks the server for a link to the month's workbook and opens it, answering with an outcome
 * instead of throwing.
 */
import { callApi } from '@/core/feature/callApi';
import { failureOf } from '@/core/feature/failureOf';
import { recordOf } from '@/core/feature/parse';
import { isSafeLink } from '@/core/net/safeLinks';
import { openLink } from '@/platform/links/openLink';

import { OWNER_PAYROLL_PATH } from '../../links';
import { PAYROLL_TIMEOUT } from './usePayrollHome';

/** Opens the month's workbook outside the app. */
export async function exportPayroll(month: string): Promise<'opened' | 'offline' | 'failed'> {
  try {
    const { url } = recordOf(await callApi('POST', `${OWNER_PAYROLL_PATH}/export`, { month }, PAYROLL_TIMEOUT));
    // The order matters: `openLink` runs only for a url that has passed the check.
    return isSafeLink(url) && (await openLink(url)) ? 'opened' : 'failed';
  } catch (error) {
    const { code } = failureOf(error);
    // Only a missing answer counts as offline; an error that the server sends is `failed`.
    return code === 'network' || code === 'timeout' ? 'offline' : 'failed';
  }
}
