import { useWrite, type Write } from '@/core/feature/useWrite';
import { serverText, type ViewContext } from '@/core/format/viewContext';

/** A form's writes, with the console's words for a refusal. */
export const useHrWrite = (ctx: ViewContext): Write =>
  useWrite({
    refusal: ({ code }) =>
      code === 'payslip_exists' ? ctx.t('hr.payslipExists') : serverText(ctx, `hr.error.${code}`),
  });
