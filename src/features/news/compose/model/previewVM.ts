/*
 * Builds the last look before sending: the card as Today would show it, and rows that tell whom
 * the post reaches, in which language and with what notice. The words come from the draft, while
 * the published post, if there is one, settles the author and which rows appear. Rows that can
 * still be changed carry the step to go back to. The same step names give the progress label its
 * number.
 */
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { IconName } from '@/ui/icon/glyphs';

import type { AudienceOptions } from '../../data/authorReads';
import type { NewsBootstrap } from '../../data/newsBootstrap';
import { type NewsPost, TARVO_HR } from '../../data/post';
import { audienceName } from '../../model/words';
import { newsVM } from '../../newsVM';
import { type NewsDraft, TITLE } from './draft';
import type { Step } from './opening';
import { bothSides } from './payload';

export const STEPS_TOTAL = 5;
/**
 * The three steps take up 2 to 4 of the five, so the label starts at step 2 of 5 and the preview
 * passes on 4, not 5.
 */
const STEP_NUMBER = { audience: 2, content: 3, preview: 4 } as const;

export function stepLabel({ t }: ViewContext, step: Step) {
  const values = { step: STEP_NUMBER[step], steps: STEPS_TOTAL, label: t(`news.${step}`) };
  return { text: t('news.step_of_steps_label', values), a11y: t('news.step_a11y', values), filled: values.step };
}

interface Input {
  readonly draft: NewsDraft;
  readonly options: AudienceOptions | null;
  readonly boot: NewsBootstrap;
  /** The published post that is edited. */
  readonly post: NewsPost | null;
  readonly count: number | null;
}

/**
 * Null leaves the audience row out of the preview.
 */
function audienceText(ctx: ViewContext, { draft, options, boot, post }: Input): string | null {
  const { audience: type, teams, brands, people } = draft;
  // Only the first team is named and the rest are counted: three teams give one name and a count
  // of 2. With no team chosen, a team audience goes on to `audienceName` with no ids.
  const [first, ...others] = teams;
  if (type === 'team' && first) {
    // While the options are null, or no longer hold the team, the label kept in the draft is shown
    // instead.
    const audience = pick(options?.teams.find(({ label }) => label === first)?.name, ctx.lang) || first;
    return ctx.t('news.audience_teams_more', { count: others.length, audience });
  }
  const help = { boot, author: post?.author, mine: post?.is_author ?? true, brandNames: options?.brands };
  return audienceName(ctx, { type, ids: type === 'people' ? people : type === 'brand' ? brands : [] }, help);
}

/** Today's own card, with this post alone in it. */
function todayRow(ctx: ViewContext, { draft, boot: { employee }, post }: Input) {
  const { kind, date, start, place } = draft;
  const { ar, en } = bothSides(draft, TITLE);
  // The date alone decides `meeting`, not the kind, so what is shown of it is up to `newsVM`. A
  // side that is not wanted arrives as null and goes in as an empty string. An edited post keeps
  // its author, and a new one takes the employee.
  const shown = {
    id: 'preview',
    kind,
    status: 'published',
    title: { ar: ar ?? '', en: en ?? '' },
    // what HR writes is signed by the desk
    author: post?.author ?? { name: employee.name, display: employee.is_hr ? TARVO_HR : null },
    meeting: date ? { date, start_time: start, place: place.trim() || null } : null,
  };
  const links = { post: () => 'preview', event: () => null, all: null };
  return newsVM(ctx, { news: [shown], events: [], showEvents: false, links });
}

interface PreviewRow {
  readonly icon: IconName;
  readonly title: string;
  readonly sub: string | null;
  readonly action: { readonly label: string; readonly step: Step } | null;
}

/**
 * The keys are the values of the draft's language; each pair is the title of the row and the line
 * below it.
 */
const LANGUAGE = {
  both: ['news.arabic_and_english', 'news.each_person_sees_their_language'],
  ar: ['news.arabic_only', 'news.everyone_sees_arabic'],
  en: ['news.english_only', 'news.everyone_sees_english'],
} as const;

export function previewVM(ctx: ViewContext, input: Input) {
  const { t } = ctx;
  const { draft, post, count } = input;
  const audience = audienceText(ctx, input);
  const toContent = { label: t('news.edit'), step: 'content' } as const;
  const [language, whoSees] = LANGUAGE[draft.language];
  // Rows are pushed in the order they are shown. The audience can be changed only for a new post,
  // as `updatePayload` does not send it.
  const rows: PreviewRow[] = [];
  if (audience)
    rows.push({
      icon: 'users',
      title: t('news.to_audience', { audience }),
      sub: count === null ? null : t('news.people_count', { count }),
      action: post ? null : { label: t('news.change'), step: 'audience' },
    });
  // The added people are picked on the content step when a post is edited, so the link leads there
  // and not to the audience.
  if (post && draft.addPeople.length > 0) {
    const title = t('news.new_people_reach', { count: draft.addPeople.length });
    rows.push({ icon: 'users', title, sub: t('news.new_people_notified'), action: toContent });
  }
  rows.push({ icon: 'mega', title: t(language), sub: t(whoSees), action: toContent });
  if (!post) {
    // An announcement may still have the switch on from another kind, so the kind is tested as
    // well; `createPayload` leaves reminders out for it too.
    const sub = draft.kind !== 'announcement' && draft.remind ? t('news.then_reminders_the_day_before_and') : null;
    rows.push({ icon: 'bell', title: t('news.a_notification_when_published'), sub, action: null });
  }
  return { today: todayRow(ctx, input), rows };
}

export type PreviewVM = ReturnType<typeof previewVM>;
