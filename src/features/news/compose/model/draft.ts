import { msToWall } from '@/core/format/days';

import type { AudienceOptions } from '../../data/authorReads';
import type { Scope } from '../../data/newsBootstrap';
import { type AudienceType, instantOf, type NewsKind, type NewsPost } from '../../data/post';

export const LIMITS = { title: 120, body: 4000, place: 200, link: 500 } as const;
export const MAX_ATTACHMENTS = 10;

export type Side = 'ar' | 'en';

/** A post while it is being written. Its texts are as they were typed. */
export interface NewsDraft {
  readonly kind: NewsKind;
  readonly audience: AudienceType;
  readonly teams: readonly string[];
  readonly brands: readonly string[];
  readonly people: readonly string[];
  /** To a post that is published already. */
  readonly addPeople: readonly string[];
  readonly language: Side | 'both';
  readonly titleAr: string;
  readonly titleEn: string;
  readonly bodyAr: string;
  readonly bodyEn: string;
  /** Picked in this form. */
  readonly attachments: readonly { readonly uri: string; readonly mime: string }[];
  /** How many files the post had before, and keeps. */
  readonly kept: number;
  readonly date: string | null;
  readonly start: string | null;
  readonly end: string | null;
  readonly place: string;
  readonly link: string;
  readonly remind: boolean;
}

export const TITLE = { ar: 'titleAr', en: 'titleEn' } as const;
export const BODY = { ar: 'bodyAr', en: 'bodyEn' } as const;
/** Where the draft keeps the members of an audience that has any. */
export const MEMBERS = { team: 'teams', brand: 'brands', people: 'people' } as const;

export const sidesOf = ({ language }: NewsDraft): readonly Side[] => (language === 'both' ? ['ar', 'en'] : [language]);
export const fileCount = ({ attachments, kept }: NewsDraft): number => attachments.length + kept;
export const needsText = (draft: NewsDraft): boolean => draft.kind === 'announcement' && fileCount(draft) === 0;

export const initialDraft = (scope: Scope, language: NewsDraft['language']): NewsDraft => ({
  kind: 'announcement',
  audience: scope === 'any' ? 'company' : 'reporting_tree',
  teams: [],
  brands: [],
  people: [],
  addPeople: [],
  language,
  titleAr: '',
  titleEn: '',
  bodyAr: '',
  bodyEn: '',
  attachments: [],
  kept: 0,
  date: null,
  start: null,
  end: null,
  place: '',
  link: '',
  remind: true,
});

function timesOf({ kind, meeting, reminder_due_at: dueAt }: NewsPost): Partial<NewsDraft> {
  if (kind === 'meeting' && meeting) return { date: meeting.date, start: meeting.start_time, end: meeting.end_time };
  const due = kind === 'reminder' ? instantOf(dueAt) : null;
  if (due === null) return {};
  const { date, time } = msToWall(due);
  return { date, start: time };
}

export function draftFrom(post: NewsPost, fallback: Side): NewsDraft {
  const { kind, title, body, meeting } = post;
  const [ar, en] = [title.ar.trim(), title.en.trim()];
  const { type, ids } = post.audience ?? { type: 'reporting_tree', ids: [] };
  return {
    ...initialDraft('reporting_tree', ar && en ? 'both' : ar ? 'ar' : en ? 'en' : fallback),
    ...timesOf(post),
    ...(type !== 'company' && type !== 'reporting_tree' && { [MEMBERS[type]]: [...ids] }),
    kind,
    audience: type,
    titleAr: title.ar,
    titleEn: title.en,
    bodyAr: body?.ar ?? '',
    bodyEn: body?.en ?? '',
    kept: post.attachments.length,
    place: meeting?.place ?? '',
    link: meeting?.link ?? '',
    remind: post.reminders_enabled,
  };
}

/** No field shows the end, so it must not stand in the way of another start. */
export const changed = (draft: NewsDraft, change: Partial<NewsDraft>): NewsDraft => ({
  ...draft,
  ...('start' in change && { end: null }),
  ...change,
});

/** Who has no team but may pick people would otherwise write to nobody. */
export const withinReach = (draft: NewsDraft, options: AudienceOptions | null): NewsDraft =>
  draft.audience === 'reporting_tree' && options?.people && !options.tree ? { ...draft, audience: 'people' } : draft;
