import { listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';

import { platformsOf } from '../../data/platforms';

/** 0 is Sunday. */
export const WEEKDAYS = [0, 1, 2, 3, 4, 5, 6];
export const weekdaysOf = (days: unknown): number[] =>
  WEEKDAYS.filter((day) => Array.isArray(days) && days.includes(day));

export function parseCollection(value: unknown) {
  const collection = recordOf(value);
  const [id, name] = [textOf(collection['id']), textOf(collection['name'])];
  if (!id || !name) return null;
  return {
    id,
    name,
    brand_id: textOf(collection['brand_id']),
    platforms: platformsOf(collection['platforms']),
    is_active: collection['is_active'] === true,
    story_count: numberOf(collection['story_count']),
    schedule_days: weekdaysOf(collection['schedule_days']),
    time: textOf(collection['time']) ?? '',
  };
}
export type Collection = NonNullable<ReturnType<typeof parseCollection>>;

export function parseCollections(body: unknown): Collection[] | null {
  const { items } = recordOf(body);
  return Array.isArray(items) ? listOf(items, parseCollection) : null;
}

export function parseStory(value: unknown) {
  const story = recordOf(value);
  const id = textOf(story['id']);
  return id ? { id, image_url: textOf(story['image_url']), is_next: story['is_next'] === true } : null;
}

export function parseRun(value: unknown) {
  const run = recordOf(value);
  const id = textOf(run['id']);
  const on = (platform: string) => {
    const { permalink, error } = recordOf(run[platform]);
    return { permalink: textOf(permalink), error: textOf(error) };
  };
  return id
    ? {
        id,
        ran_at: textOf(run['ran_at']),
        status: textOf(run['status']),
        facebook: on('facebook'),
        instagram: on('instagram'),
      }
    : null;
}
export type Run = NonNullable<ReturnType<typeof parseRun>>;

export function parseCollectionDetail(body: unknown) {
  const detail = recordOf(body);
  const collection = parseCollection(detail['collection']);
  return (
    collection && { collection, stories: listOf(detail['stories'], parseStory), runs: listOf(detail['runs'], parseRun) }
  );
}
export type CollectionDetail = NonNullable<ReturnType<typeof parseCollectionDetail>>;
