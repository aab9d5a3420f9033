/*
 * Words the answer to who has read a post. One value carries both state and data: a string or null
 * gives no sections, and loaded readers give a read and an unread section. Only null offers
 * another try, since a post that was not found has nothing to load again.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay, clock } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';

import type { NewsReader, NewsReaders } from '../../data/authorReads';
import { dateShort, name } from '../../model/words';

/** Null: it could not be had. */
export type ReadersLoad = 'loading' | 'not_found' | NewsReaders | null;

/**
 * The second text is for an empty section: no one left unread means that all have read it.
 */
const SECTIONS = [
  ['read', 'news.readers_none_read'],
  ['unread', 'news.readers_all_read'],
] as const;

/** `limit`: how many rows of each section are written. */
export function readersVM(ctx: ViewContext, load: ReadersLoad, limit: number) {
  const { t, lang } = ctx;
  function rowOf(reader: NewsReader, hasRead: boolean) {
    // The unread get no time, whatever `read_at` holds, and neither does a reader for whom no day
    // comes out.
    const day = hasRead && baghdadDay(reader.read_at);
    return {
      key: reader.id,
      name: name(reader.name, lang) || '—',
      job: name(reader.jobTitle, lang) || null,
      when: day ? joined(dateShort(ctx, day), isolate(clock(reader.read_at))) : null,
    };
  }
  const readers = typeof load === 'string' ? null : load;
  const failed = load === null ? { text: t('news.readers_couldnt_load'), retry: t('today.try_again') } : null;
  // With a limit of 20 and 45 readers the title still says 45, 20 rows are written and `more` is
  // set; with exactly 20 it is null.
  return {
    title: t('news.who_read_title'),
    loading: load === 'loading',
    error: load === 'not_found' ? { text: t('news.post_unavailable'), retry: null } : failed,
    sections: readers
      ? SECTIONS.map(([key, empty]) => ({
          key,
          title: `${t(`news.readers_${key}`)} · ${readers[key].length}`,
          rows: readers[key].slice(0, limit).map((reader) => rowOf(reader, key === 'read')),
          empty: readers[key].length === 0 ? t(empty) : null,
          more: readers[key].length > limit ? t('news.show_more') : null,
        }))
      : [],
  };
}

export type ReadersVM = ReturnType<typeof readersVM>;
