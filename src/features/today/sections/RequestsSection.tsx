import { myRequestsVM } from '../model/myRequestsVM';
import { MyRequests } from '../parts/MyRequests';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function RequestsSection({ view: { ctx, data, state, requests, links, act } }: SectionProps) {
  const { request, requestsAll: all } = links;
  const vm = myRequestsVM(ctx, {
    queued: state.queuedLeave,
    open: data.openRequests,
    own: requests,
    manager: data.employee.manager,
    links: { request, all },
  });
  return (
    vm && (
      <SectionFrame title={vm.header} link={vm.all} onLink={all ? () => act.open(all) : undefined}>
        <MyRequests vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
