import { useRouteParams } from '../../kit/useRouteParams';
import { VisitDetail } from './VisitDetail';
import { WithVisit } from './WithVisit';

export const VisitDetailScreen = () => (
  <WithVisit id={useRouteParams()('id')}>
    {(visit, visitKey) => (
      // the last answer may still say that it runs: once it has ended, the form begins with what was typed here meanwhile
      <VisitDetail key={`${visitKey} ${visit.status}`} visit={visit} visitKey={visitKey} />
    )}
  </WithVisit>
);
