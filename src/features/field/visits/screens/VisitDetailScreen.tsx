import { useRouteParams } from '../../kit/useRouteParams';
import { VisitDetail } from './VisitDetail';
import { WithVisit } from './WithVisit';

export const VisitDetailScreen = () => (
  <WithVisit id={useRouteParams()('id')}>
    {(visit, visitKey) => <VisitDetail key={visitKey} visit={visit} visitKey={visitKey} />}
  </WithVisit>
);
