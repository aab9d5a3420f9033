import { isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';

import { clientDisplayName } from '../../kit/clientWords';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { failedLine } from '../../kit/failureText';
import { Notice, Waiting } from '../../kit/Notice';
import { useClientReport } from '../data/clientReport';
import { ReportBlocks } from '../top/ReportBlocks';
import { clientRoute } from './clientRoute';

export const ClientReportScreen = clientRoute(function ClientReport({ client }) {
  const t = useT();
  const lang = useLanguage();
  const { data, error, isPending, refetch } = useClientReport(client.id);
  const failed = failedLine(t, data ? 'clientReport.old' : 'clientReport.failed', error);
  const again = () => void refetch();
  return (
    <CrmPage title={t('clientReport.title')} sub={isolateText(clientDisplayName(client, lang))}>
      <CrmScroll refresh>
        {isPending && <Waiting />}
        {failed && <Notice warn={data !== undefined} text={failed} onRetry={again} />}
        {data && <ReportBlocks report={data} />}
      </CrmScroll>
    </CrmPage>
  );
});
