import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { splitRef } from '@/core/nav/pushData';

import { itemNoun, requestIcon } from './itemNoun';
import { type Builder, type Builders, itemText, type Notice } from './notice';

const typeOf = ({ item, text }: Notice) => splitRef(item.entity_ref)?.type ?? text('type') ?? '';

/** The request that the notification is about, by the name that everybody calls it. */
const nounOf = (notice: Notice) =>
  itemNoun(notice.ctx, { type: typeOf(notice), title: notice.item.params['title'], detail: notice.item.params });

const submitted: Builder = (notice) => {
  const { ctx, text, words, say } = notice;
  const kind = nounOf(notice);
  if (!kind) return null;
  const name = words('requester_name');
  const title = name ? say('inbox.name_kind', { name, kind }) : say('inbox.kind_request', { kind });
  return itemText('amber', requestIcon(typeOf(notice)), title, dateRange(ctx.t, text('from'), text('to')) || null);
};

const declined: Builder = (notice) => {
  const kind = nounOf(notice);
  const reason = notice.text('reason');
  const meta = reason && notice.say('inbox.reason_x', { reason: isolate(reason) });
  return itemText('red', 'cross', kind && notice.say('inbox.your_request_declined', { kind }), meta);
};

const approvedBy: Builder = (notice) => {
  const { words, say } = notice;
  const kind = nounOf(notice);
  if (!kind) return null;
  const name = words('decided_by_name');
  const title = name ? say('inbox.name_approved_your_request', { name, kind }) : null;
  return itemText('green', 'check', title ?? say('inbox.your_request_approved', { kind }));
};

export const requestNotices: Builders = {
  'approval.waiting': submitted,
  'request.decided': (notice) => (notice.text('status') === 'rejected' ? declined(notice) : approvedBy(notice)),
};
