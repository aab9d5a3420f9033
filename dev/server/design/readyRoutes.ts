import { dayOf, listOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';

import { once } from '../http/once';
import { refuse, refuseFields } from '../http/refuse';
import { serves } from '../http/served';
import { dayAt } from '../sampleTime';
import { READY_POST } from './catalogue';
import { brandIntent, brandUpload } from './designFiles';
import { addRequest, type DesignRequest, tell } from './designRequest';
import { demand, faults, lengthFault } from './faults';
import { rowView } from './requesterViews';
import { brandsOf, type DeskAsk, routeOf } from './rights';

const route = routeOf('design.ready_posts');
const FOLDER = 'design-ready';

function filePost(ask: DeskAsk): DesignRequest {
  const { state, person, body, caller } = ask;
  const isList = Array.isArray(body['files']);
  const [sent, links] = [isList ? listOf(body['files'], recordOf) : [body], listOf(body['links'], textOf)];
  const withLinks = body['publish_as'] !== undefined;
  if (
    (isList && !serves(state, person, 'design.ready_post_files')) ||
    (withLinks && !serves(state, person, 'design.ready_post_links'))
  )
    refuse(403, 'forbidden');
  const brand =
    brandsOf(state, person).find(({ id }) => id === body['brand_id']) ??
    refuseFields(faults({ brand_id: 'not_assigned' }));
  const day = dayOf(body['publish_date']);
  demand(
    faults({
      files: sent.length > 20 ? 'too_many_files' : sent.length + links.length === 0 && 'required',
      links: links.length > 10 ? 'too_many_links' : links.some((link) => !/^https?:\/\/\S+$/i.test(link)) && 'invalid',
      description: lengthFault(body['description'], withLinks ? 0 : 10, 4000),
      caption: lengthFault(body['caption'], 0, 2200),
      publish_date: (day ? day < dayAt(state) : !isList) && 'in_past',
    }),
    ...sent.map(({ path }, at) =>
      faults({ [isList ? `files.${at}.path` : 'path']: !brandUpload(ask, FOLDER, path) && 'invalid' }),
    ),
  );
  const files = sent.map((file) => ({ id: String(file['path']), name: String(file['file_name']) }));
  const request = addRequest(state, {
    kind: 'ready',
    requester: person,
    brand,
    category: READY_POST,
    description: textOf(body['description']) ?? '',
    askedDay: day,
    files,
    links,
    caption: trimmedOf(body['caption']),
  });
  tell(state, request, 'design.request.new');
  if (person !== caller.person) tell(state, request, 'design.opened_for', { designer: { name: caller.person.name } });
  return request;
}

export const readyRoutes = [
  route('POST', '/design/ready-posts/intent', (ask) =>
    brandIntent(ask, FOLDER, String(ask.body['mime_type']), ask.body['size_bytes']),
  ),
  route('POST', '/design/ready-posts', (ask) => ({
    request: rowView(
      once(ask.state, ask.caller.person, ask.body['client_uuid'], () => filePost(ask)),
      ask.person,
    ),
  })),
];
