/*
 * Shows the services page for several kinds of employee at once. Fixed payloads go through
 * parseServicesBootstrap when the module loads; on render, hubPage turns each with its area offers
 * into a view model for ServicesHub. The pages share one state, the last target opened, which is
 * written at the top in place of any navigation.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { HubOffer } from '@/core/feature/area';
import { useCtx } from '@/core/feature/useCtx';
import { parseServicesBootstrap } from '@/features/requests/requestsBootstrap';
import { hubPage } from '@/features/services/hubPage';
import { ServicesHub } from '@/features/services/ServicesHub';
import { Text } from '@/ui/text/Text';

import { Sample } from './Sample';
import { useSay } from './useSay';

/**
 * A fixed clock handed to useCtx. It lies in the month after the payslip period, 2026-04.
 */
const NOW = Date.parse('2026-05-05T06:00:00Z');

/**
 * The given fields are spread last, so they add to the shared employee or replace parts of it.
 * Balances, counts and mutations are equal for all, which leaves the employee fields as the only
 * difference in the data: is_hr for one, role_code for another, and neither for the
 * representative.
 */
const dataOf = (employee: object) =>
  parseServicesBootstrap({
    employee: { employee_code: 'T-1030', name: { ar: 'هدى كريم', en: 'Huda Karim' }, photo_v: null, ...employee },
    today: {
      leave_balance: [{ type: 'annual', remaining_days: 14, total_days: 20 }],
      payslip_ready: { period: '2026-04', payslip_id: '7' },
      hr_queue: { overdue_2d: 3 },
    },
    counts: { approvals_waiting: 5 },
    supported_mutations: ['leave.create', 'reimbursement.create', 'hr_request.create'],
  });
const HR = dataOf({ is_hr: true, job_title: { ar: 'مسؤولة الموارد البشرية', en: 'HR officer' } });
const REP = dataOf({ job_title: { ar: 'مندوبة علمية', en: 'Medical representative' } });
const COUNTRY_MANAGER = dataOf({ role_code: 'country_manager', job_title: { ar: 'المديرة', en: 'Country manager' } });

/**
 * Targets are plain paths, and a payslip builds its own from the id: '7' gives '/payroll/7'.
 */
const PAYROLL: HubOffer = {
  payroll: { payslips: '/payroll', documents: '/documents', payslip: (id) => `/payroll/${id}` },
  people: { card: '/card', directory: '/directory' },
};

/** The Services tab with all that areas can bring to it. A tap only says where it would lead. */
export function HubSection() {
  const ctx = useCtx(NOW);
  const say = useSay();
  const [opened, open] = useState('');
  const [title, meta] = [say('أوامر الشراء', 'Purchase orders'), say('3 بانتظارك', '3 wait for you')];
  // Built inside the component because its texts come from say.
  const orders: HubOffer = {
    workOnly: true,
    rows: { work: [{ key: 'orders', icon: 'box', tone: 'blue', title, meta, target: '/po/today' }] },
  };
  // as const keeps each entry a tuple, so name, data and areas keep their own types when taken
  // apart. Names serve as key and testID and must differ. The country manager's openedMonth equals
  // the period of the payslip that is ready, while the other pages leave it out.
  const pages = [
    ['HR', HR, [PAYROLL]],
    ['representative', REP, [PAYROLL]],
    ['country manager', COUNTRY_MANAGER, [{ ...PAYROLL, openedMonth: '2026-04' }]],
    ['work only', REP, [PAYROLL, orders]],
  ] as const;
  return (
    <>
      <Text variant="meta" role="status">
        → {opened}
      </Text>
      {pages.map(([name, data, areas]) => (
        <Sample key={name} name={`ServicesHub: ${name}`}>
          <View testID={name}>
            <ServicesHub vm={hubPage(ctx, { data, areas, crm: false, withManager: 2 }).vm} onOpen={open} />
          </View>
        </Sample>
      ))}
    </>
  );
}
