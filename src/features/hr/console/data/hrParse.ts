import { isRecord, type JsonRecord, listOf, numberOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

// What the console's function sends. One odd row is left out, and the rest stays.

/** A list of rows with an id, each read by `parse`. */
const rowsOf = <Row>(value: unknown, parse: (row: JsonRecord, id: string) => Row, key = 'id'): Row[] =>
  listOf(value, (row) => {
    const id = textOf(recordOf(row)[key]);
    return id ? parse(recordOf(row), id) : null;
  });

const currencyOf = (value: unknown): Currency => (value === 'USD' ? 'USD' : 'IQD');
export type Currency = 'IQD' | 'USD';

const inboxItem = (kind: 'leave' | 'money') => (row: JsonRecord, id: string) => ({
  kind,
  id,
  status: textOf(row['status']) ?? '',
  full_name: trimmedOf(recordOf(row['employee'])['full_name']),
  reason: trimmedOf(row['reason']),
  leave_type: textOf(row['leave_type']) ?? '',
  from_date: textOf(row['from_date']) ?? '',
  days_count: numberOf(row['days_count']),
  category: textOf(row['category']) ?? '',
  amount: numberOf(row['amount']),
  currency: textOf(row['currency']) ?? '',
});
export type InboxItem = ReturnType<ReturnType<typeof inboxItem>>;

export const parseInbox = (data: unknown): InboxItem[] | null =>
  isRecord(data) ? [...rowsOf(data['leave'], inboxItem('leave')), ...rowsOf(data['money'], inboxItem('money'))] : null;

export const parseAttendance = (data: unknown) =>
  isRecord(data)
    ? rowsOf(
        data['reps'],
        (row, rep_id) => ({
          rep_id,
          full_name: textOf(row['full_name']) ?? '',
          days_worked: numberOf(row['days_worked']) ?? 0,
          total_km: numberOf(row['total_km']) ?? 0,
          days: listOf(row['days'], (value) => {
            const { day, started_at, ended_at, km } = recordOf(value);
            if (typeof day !== 'string') return null;
            return { day, started_at: textOf(started_at), ended_at: textOf(ended_at), km: numberOf(km) ?? 0 };
          }),
        }),
        'rep_id',
      )
    : null;
export type AttendanceRep = NonNullable<ReturnType<typeof parseAttendance>>[number];

export const parseMonitoring = (data: JsonRecord) => ({
  total_visits: numberOf(recordOf(data['summary'])['total_visits']) ?? 0,
  reps: rowsOf(
    data['reps'],
    (row, rep_id) => ({
      rep_id,
      full_name: textOf(row['full_name']) ?? '',
      role: textOf(row['role']),
      last_visit_at: textOf(row['last_visit_at']),
      actual_visits: numberOf(row['actual_visits']) ?? 0,
      expected_visits: numberOf(row['expected_visits']),
      achievement_pct: numberOf(row['achievement_pct']),
      under_calling: row['under_calling'],
    }),
    'rep_id',
  ),
});
export type MonitoredRep = ReturnType<typeof parseMonitoring>['reps'][number];

const employeeOf = (row: JsonRecord, id: string) => ({
  id,
  full_name: textOf(row['full_name']) ?? '',
  job_role: trimmedOf(row['job_role']),
  department: trimmedOf(row['department']),
  employee_no: trimmedOf(row['employee_no']),
  base_salary: numberOf(row['base_salary']),
  base_currency: currencyOf(row['base_currency']),
});

export type Lines = Readonly<Record<string, number>>;

const linesOf = (value: unknown): Lines =>
  Object.fromEntries(
    Object.entries(recordOf(value)).filter((line): line is [string, number] => numberOf(line[1]) !== null),
  );

const payslipOf = (row: JsonRecord, id: string) => ({
  id,
  user_id: textOf(row['user_id']) ?? '',
  period_year: numberOf(row['period_year']) ?? 0,
  period_month: numberOf(row['period_month']) ?? 0,
  primary_currency: currencyOf(row['primary_currency']),
  earnings: linesOf(row['earnings']),
  deductions: linesOf(row['deductions']),
  notes: trimmedOf(row['notes']),
  status: textOf(row['status']) ?? '',
});
export type Payslip = ReturnType<typeof payslipOf>;

export const parseEmployees = (data: unknown) =>
  Array.isArray(data)
    ? rowsOf(data, (row, id) => ({
        ...employeeOf(row, id),
        latest_payslip: rowsOf([row['latest_payslip']], payslipOf)[0] ?? null,
      }))
    : null;
export type EmployeeEntry = NonNullable<ReturnType<typeof parseEmployees>>[number];

export const parseEmployee = (data: unknown) => {
  const row = recordOf(data);
  const id = textOf(row['id']);
  return id ? { ...employeeOf(row, id), payslips: rowsOf(row['payslips'], payslipOf) } : null;
};
