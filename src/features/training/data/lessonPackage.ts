import { isRecord, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';
import { pathOf } from '@/core/net/paths';

export const packagePath = (lessonId: string): string => pathOf('/training/lessons', lessonId, 'package');

export interface LessonMedia {
  readonly media_id: string;
  /** "image", "video" or "html". */
  readonly kind: string | null;
  readonly url: string | null;
  readonly width: number | null;
  readonly height: number | null;
  readonly duration_sec: number | null;
}

export interface Option {
  readonly id: string;
  readonly text: BilingualName;
}

interface Asked<Kind extends string> {
  readonly kind: Kind;
  readonly id: string;
  readonly type: string;
  readonly prompt: BilingualName;
}

export interface LessonCard {
  readonly kind: 'card';
  readonly id: string;
  readonly type: 'card_text' | 'card_image' | 'card_video' | 'card_html';
  readonly title: BilingualName | null;
  readonly text: BilingualName;
  readonly mediaId: string | null;
  readonly htmlUrl: string | null;
}
export interface ChoiceQuestion extends Asked<'mcq'> {
  readonly select: 'one' | 'many';
  readonly choices: readonly Option[];
}
export type TrueFalseQuestion = Asked<'true_false'>;
export interface PairsQuestion extends Asked<'match_pairs'> {
  readonly left: readonly Option[];
  readonly right: readonly Option[];
}
export interface OrderQuestion extends Asked<'order_steps'> {
  readonly steps: readonly Option[];
}
export interface ScenarioQuestion extends Asked<'scenario'> {
  readonly situation: BilingualName;
  readonly choices: readonly Option[];
}
/** Of a kind that this version cannot show. */
export interface UnknownQuestion {
  readonly kind: 'unknown_question';
  readonly id: string;
  readonly type: string;
}
export type LessonQuestion =
  | ChoiceQuestion
  | TrueFalseQuestion
  | PairsQuestion
  | OrderQuestion
  | ScenarioQuestion
  | UnknownQuestion;
export type LessonItem = LessonCard | LessonQuestion;

/** All that a lesson is played from, also without a network. It holds no right answers. */
export interface LessonPackage {
  readonly lesson_id: string;
  readonly course_id: string | null;
  readonly content_sha256: string;
  /** Allowed in an attempt; null: no count is shown. */
  readonly tries: number | null;
  readonly media: readonly LessonMedia[];
  readonly items: readonly LessonItem[];
}

function mediaOf(value: unknown): LessonMedia | null {
  const { media_id, kind, url, width, height, duration_sec: length } = recordOf(value);
  const id = textOf(media_id);
  const size = { width: numberOf(width), height: numberOf(height), duration_sec: numberOf(length) };
  return id === null ? null : { media_id: id, kind: textOf(kind), url: textOf(url), ...size };
}

function optionOf(value: unknown): Option | null {
  const [id, text] = [textOf(recordOf(value)['id']), wordsOf(recordOf(value)['text'])];
  return id !== null && text ? { id, text } : null;
}

const NO_WORDS: BilingualName = { ar: '', en: '' };
const CARDS: readonly string[] = ['card_text', 'card_image', 'card_video', 'card_html'] satisfies LessonCard['type'][];

/** Null for what has too little in it to be shown. */
function toItem(raw: unknown): LessonItem | null {
  const { id, type, prompt, body: given } = recordOf(raw);
  if (typeof id !== 'string' || typeof type !== 'string') return null;
  const body = recordOf(given);
  if (type.startsWith('card_')) {
    const text = wordsOf(body['text']);
    if (!text || !CARDS.includes(type)) return null;
    const url = textOf(body['html_url']);
    return {
      kind: 'card',
      id,
      type: type as LessonCard['type'],
      title: wordsOf(prompt),
      text,
      mediaId: textOf(body['media_id']),
      htmlUrl: type === 'card_html' && url?.startsWith('https://') ? url : null,
    };
  }
  const asked = { id, type, prompt: wordsOf(prompt) ?? NO_WORDS };
  const options = (name: string) => listOf(body[name], optionOf);
  switch (type) {
    case 'mcq': {
      const choices = options('choices');
      return choices.length < 2
        ? null
        : { ...asked, kind: type, choices, select: body['select'] === 'many' ? 'many' : 'one' };
    }
    case 'true_false':
      return { ...asked, kind: type };
    case 'match_pairs': {
      const [left, right] = [options('left'), options('right')];
      return left.length > 0 && right.length > 0 ? { ...asked, kind: type, left, right } : null;
    }
    case 'order_steps': {
      const steps = options('steps');
      return steps.length < 2 ? null : { ...asked, kind: type, steps };
    }
    case 'scenario': {
      const [choices, situation] = [options('choices'), wordsOf(body['situation'])];
      return choices.length < 2 || !situation ? null : { ...asked, kind: type, situation, choices };
    }
    default:
      return { kind: 'unknown_question', id, type };
  }
}

export function parsePackage(body: unknown): LessonPackage | null {
  const { lesson_id: id, content_sha256: hash, items, course_id: course, tries, media } = recordOf(body);
  if (!isRecord(body) || typeof id !== 'string' || typeof hash !== 'string' || !Array.isArray(items)) return null;
  return {
    lesson_id: id,
    course_id: textOf(course),
    content_sha256: hash,
    tries: numberOf(tries),
    media: listOf(media, mediaOf),
    items: listOf(items, toItem),
  };
}

/** Null unless it is whole, and the lesson that was asked for. */
export function intactPackage(body: unknown, lessonId: string): LessonPackage | null {
  const parsed = parsePackage(body);
  return parsed?.lesson_id === lessonId && parsed.content_sha256 ? parsed : null;
}
