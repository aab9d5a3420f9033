/*
 * Builds the fixtures for the news tests. Bootstrap and posts go through the real parsers, so
 * tests start from data in its parsed form.
 */
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { type NewsBootstrap, parseNewsBootstrap } from '../data/newsBootstrap';
import { type NewsPost, parsePost } from '../data/post';

/** Noon in Baghdad. */
export const NOW = Date.parse('2026-03-04T09:00:00Z');

export const BOOT = parseNewsBootstrap({
  employee: { employee_id: 'omar', name: 'Omar' },
  permissions: { flags: ['news.post'] },
  served_collections: ['news'],
  supported_mutations: ['news.create', 'news.update', 'news.cancel'],
}) as NewsBootstrap;

export const postOf = (fields: object = {}) =>
  parsePost({ id: 'p', version: 1, title: { ar: 'عنوان' }, ...fields }) as NewsPost;

/**
 * `more` comes last and adds to the meeting itself, for instance a link or an end time.
 */
export const meetingAt = (date: string, start: string, more: object = {}) => ({
  kind: 'meeting',
  meeting: { date, start_time: start, ...more },
});

/**
 * `body` is what the change sends; `more` overrides the fields of the row around it.
 */
export const queued = (entity: string, status: OutboxRow['status'], body: object, more: Partial<OutboxRow> = {}) =>
  ({
    id: 'row',
    kind: 'bff',
    entity,
    status,
    payload: { body },
    created_at: '2026-03-04T08:00:00Z',
    ...more,
  }) as OutboxRow;
