import { Redirect } from 'expo-router';

import { reportRoute } from '@/features/founders/report-wire/reportKeys';

/** Until the list of reports is there. */
export default function Index() {
  return <Redirect href={reportRoute('hr')} />;
}
