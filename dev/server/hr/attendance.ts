import { sum } from '../company/by';
import { workDaysOf } from '../company/workDays';
import { followed } from '../field/visits/month';
import { kmOf } from '../field/workday/days';
import { signedIn } from '../http/route';

export const attendanceRoute = signedIn('GET', '/functions/v1/app-hr/attendance', (ask) => {
  const { span, people } = followed(ask);
  const reps = people.map(({ id, name }) => {
    const days = workDaysOf(ask.state, { ...span, employees: [id] }).map((day) => ({
      day: day.business_day,
      started_at: day.started_at,
      ended_at: day.ended_at,
      km: kmOf(day),
    }));
    return {
      rep_id: id,
      full_name: name.ar,
      days_worked: new Set(days.map(({ day }) => day)).size,
      total_km: sum(days, ({ km }) => km),
      days,
    };
  });
  return { body: { data: { reps } } };
});
