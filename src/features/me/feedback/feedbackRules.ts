import { lookUp } from '@/core/feature/lookUp';
import { listOf, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';

/** Characters as people count them: an emoji is one. */
export const BODY_MAX = 2000;
export const MAX_IMAGES = 4;
export const MAX_VIDEOS = 1;
export const IMAGE_MAX_BYTES = 10_485_760;
/** Decimal, as the storage counts. */
export const VIDEO_MAX_BYTES = 49_000_000;
export const VIDEO_MAX_SECONDS = 60;

export type FeedbackKind = 'idea' | 'problem';
export type MediaKind = 'image' | 'video';

export interface FeedbackMedia {
  readonly kind: MediaKind;
  readonly uri: string;
  readonly mime: string;
  /** In bytes; 0 when nobody can tell. */
  readonly size: number;
  /** In seconds. */
  readonly duration: number | null;
}

/** What pickers say, and what is sent for it. */
const MIMES: Readonly<Record<MediaKind, Readonly<Record<string, string>>>> = {
  image: {
    'image/jpeg': 'image/jpeg',
    'image/jpg': 'image/jpeg',
    'image/png': 'image/png',
    'image/webp': 'image/webp',
  },
  video: {
    'video/mp4': 'video/mp4',
    'video/quicktime': 'video/quicktime',
    'video/3gpp': 'video/3gpp',
    'video/webm': 'video/webm',
  },
};
const BY_ENDING: Readonly<Record<string, string>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
  mp4: 'video/mp4',
  m4v: 'video/mp4',
  mov: 'video/quicktime',
  '3gp': 'video/3gpp',
  webm: 'video/webm',
};

/** The type to send. The file's ending counts where the picker says nothing of use; null for what is not accepted. */
export function mediaMime(kind: MediaKind, reported: string | null | undefined, uri: string): string | null {
  const accepted = MIMES[kind];
  const known = accepted[reported?.split(';', 1)[0]?.trim().toLowerCase() ?? ''];
  if (known) return known;
  const ending = uri.split('?', 1)[0]?.split('.').at(-1)?.toLowerCase() ?? '';
  return lookUp(accepted, lookUp(BY_ENDING, ending)) ?? null;
}

type MediaProblem = 'wrong_type' | 'too_many' | 'too_large';

interface Counts {
  readonly images: number;
  readonly videos: number;
}

/** Why a file cannot join those that are there, or null. */
export function mediaProblem(
  { kind, mime, size }: Pick<FeedbackMedia, 'kind' | 'size'> & { readonly mime: string | null },
  { images, videos }: Counts,
): MediaProblem | null {
  if (!mime) return 'wrong_type';
  if (kind === 'image' ? images >= MAX_IMAGES : videos >= MAX_VIDEOS) return 'too_many';
  return size > (kind === 'image' ? IMAGE_MAX_BYTES : VIDEO_MAX_BYTES) ? 'too_large' : null;
}

export const countMedia = (media: readonly Pick<FeedbackMedia, 'kind'>[]): Counts => {
  const images = media.filter(({ kind }) => kind === 'image').length;
  return { images, videos: media.length - images };
};

export function canSend(body: string, kind: FeedbackKind | null): kind is FeedbackKind {
  const { length } = Array.from(body.trim());
  return kind !== null && length > 0 && length <= BODY_MAX;
}

/** Older builds cannot record a video. */
const FIRST_WITH_CAMERA = 6;

export function canFilm(runtimeVersion: string | null | undefined): boolean {
  const build = /native-(\d+)$/.exec(runtimeVersion ?? '')?.[1];
  return build === undefined || Number(build) >= FIRST_WITH_CAMERA;
}

/** What the employee sent before, and what the owners think of it. */
export interface MyFeedbackItem {
  readonly id: string;
  readonly kind: FeedbackKind;
  readonly status: 'new' | 'will_do' | 'not_doing';
  readonly createdAt: string;
  readonly body: string;
  readonly note: string | null;
  readonly decidedAt: string | null;
  readonly images: number;
  readonly videos: number;
}

function itemOf(value: unknown): MyFeedbackItem | null {
  const record = recordOf(value);
  const id = textOf(record['id']);
  const createdAt = textOf(record['created_at']);
  const kind = oneOf(record['kind'], ['idea', 'problem']);
  const status = oneOf(record['status'], ['new', 'will_do', 'not_doing']);
  if (!id || !createdAt || !kind || !status) return null;
  return {
    id,
    kind,
    status,
    createdAt,
    body: textOf(record['body']) ?? '',
    note: textOf(record['note']),
    decidedAt: textOf(record['decided_at']),
    images: numberOf(record['images']) ?? 0,
    videos: numberOf(record['videos']) ?? 0,
  };
}

export const parseMyFeedback = (body: unknown): readonly MyFeedbackItem[] => listOf(recordOf(body)['items'], itemOf);
