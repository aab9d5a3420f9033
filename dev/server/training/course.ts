/*
 * Defines the shape of courses, units, lessons, cards and questions, and the small builders with
 * which course content is written. Authors give texts as Arabic and English pairs in their natural
 * order, with the right answer first or in sequence. The builders turn these into a `body` for the
 * phone and a separate `right` for the server, linked by ids made from the texts. Nothing here
 * keeps state, so the same content gives the same ids on every start.
 */
import { createHash } from 'node:crypto';

import type { Json } from '../area';
import type { Words } from '../people';

/**
 * The order matters beyond display: option ids are made from the second, English text.
 */
export type Pair = readonly [ar: string, en: string];
export const words = ([ar, en]: Pair): Words => ({ ar, en });

export interface Card {
  readonly type: string;
  readonly title: Words | null;
  readonly text: Words;
  /** A file below "training/" in the public bucket. */
  readonly media?: string;
}

export interface Question {
  readonly type: string;
  /** What it is about; `TOPICS` names it. */
  readonly topic: string;
  readonly prompt: Words;
  /** What the phone gets: options with ids that tell nothing. */
  readonly body: Json;
  /** The right answer, as a phone writes it. */
  readonly right: Json;
  readonly reason: Words | null;
  /** By the chosen option: a scenario's reply to a wrong one. */
  readonly replies?: ReadonlyMap<string, Words>;
}

export interface Lesson {
  /** Stays; a revision gets another `id`. */
  readonly key: string;
  readonly id: string;
  readonly title: Words;
  readonly minutes: number;
  readonly tries: number | null;
  readonly cards: readonly Card[];
  readonly questions: readonly Question[];
}

export interface Unit {
  readonly key: string;
  readonly title: Words;
  readonly lessons: readonly Lesson[];
  readonly theme?: Json;
  readonly cover?: string;
}

export interface Course {
  readonly id: string;
  readonly tag: 'onboarding' | 'brand' | 'selling_skills' | 'marketing';
  readonly title: Words;
  readonly description: Words;
  readonly outcomes: readonly Words[];
  readonly icon: string;
  readonly cover?: string;
  readonly theme?: Json;
  readonly certificate: boolean;
  /** Its lessons may be taken in any order. */
  readonly freeOrder?: boolean;
  readonly units: readonly Unit[];
}

/**
 * In course order: unit by unit, and within a unit as written.
 */
export const lessonsOf = ({ units }: Pick<Course, 'units'>): readonly Lesson[] =>
  units.flatMap(({ lessons }) => lessons);

/**
 * The letter "o" and the first eight hex digits of the hash. As it depends on the text alone, an
 * id handed out earlier still fits after a restart, but rewording the English text changes it.
 */
const idOfText = (text: string): string => `o${createHash('sha256').update(text).digest('hex').slice(0, 8)}`;

/** In an order that tells nothing either. */
function options(texts: readonly Pair[], salt: string) {
  // The salt keeps the same wording in two questions from sharing an id. Within one list the
  // English texts must differ, or two options would get the same id.
  const all = texts.map((pair) => ({ id: idOfText(`${salt}/${pair[1]}`), text: words(pair) }));
  // `ids` keeps the author's order, from which the right answer is read; `shown` is sorted by
  // hash, so the position of an option gives nothing away.
  return { ids: all.map(({ id }) => id), shown: all.toSorted((a, b) => (a.id < b.id ? -1 : 1)) };
}

type Asked = readonly [topic: string, prompt: Pair, reason?: Pair | null];
/**
 * The part common to all kinds of question; a missing reason becomes null.
 */
const asked = ([topic, prompt, reason]: Asked) => ({
  topic,
  prompt: words(prompt),
  reason: reason ? words(reason) : null,
});

export const card = (title: Pair | null, text: Pair): Card => ({
  type: 'card_text',
  title: title && words(title),
  text: words(text),
});
/**
 * `type` must follow the spread, or the card would stay a `card_text`.
 */
export const mediaCard = (type: string, media: string, title: Pair, text: Pair): Card => ({
  ...card(title, text),
  type,
  media,
});

/** The right options come first. */
export function choice(ask: Asked, texts: readonly Pair[], right = 1): Question {
  // With four texts and `right` = 2, the first two ids form the answer and `select` is "many";
  // with the default of 1 it is the first id and "one".
  const { ids, shown } = options(texts, ask[1][1]);
  const body = { choices: shown, select: right > 1 ? 'many' : 'one' };
  return { ...asked(ask), type: 'mcq', body, right: { choice: ids.slice(0, right) } };
}
export const isTrue = (ask: Asked, value: boolean): Question => ({
  ...asked(ask),
  type: 'true_false',
  body: {},
  right: { value },
});
/**
 * Each pair is written as it belongs together. The two sides have salts of their own, so a text
 * that stands on both sides still gets two ids.
 */
export function match(ask: Asked, pairs: readonly (readonly [left: Pair, right: Pair])[]): Question {
  const left = options(
    pairs.map(([each]) => each),
    `${ask[1][1]}/left`,
  );
  const right = options(
    pairs.map(([, each]) => each),
    `${ask[1][1]}/right`,
  );
  // Joins both sides by position, which works only because `ids` is not sorted.
  const answer = Object.fromEntries(left.ids.map((id, at) => [id, right.ids[at]]));
  return {
    ...asked(ask),
    type: 'match_pairs',
    body: { left: left.shown, right: right.shown },
    right: { pairs: answer },
  };
}
/**
 * The texts are written in the right order, so the unsorted ids are the answer.
 */
export function steps(ask: Asked, texts: readonly Pair[]): Question {
  const { ids, shown } = options(texts, ask[1][1]);
  return { ...asked(ask), type: 'order_steps', body: { steps: shown }, right: { order: ids } };
}
/** The first reply is the right one; the others say what the client makes of them. */
export function scenario(
  ask: Asked,
  situation: Pair,
  replies: readonly (readonly [reply: Pair, feedback?: Pair])[],
): Question {
  const { ids, shown } = options(
    replies.map(([each]) => each),
    ask[1][1],
  );
  // `at` is the place among all replies, so replies without feedback are dropped here and not
  // filtered out beforehand. If only the second of three has feedback, it is stored under
  // `ids[1]`.
  const feedback = replies.flatMap(([, said], at) => (said ? [[ids[at] as string, words(said)] as const] : []));
  const body = { choices: shown, situation: words(situation) };
  return { ...asked(ask), type: 'scenario', body, right: { choice: ids.slice(0, 1) }, replies: new Map(feedback) };
}
/** Of a kind that no phone knows yet. */
export const unknown = (ask: Asked): Question => ({ ...asked(ask), type: 'hotspot', body: {}, right: { spot: 1 } });

interface LessonExtras extends Partial<Pick<Lesson, 'minutes' | 'tries'>> {
  readonly cards: readonly Card[];
  readonly questions: readonly Question[];
}
/**
 * Without extras a lesson takes 4 minutes and has null for `tries`.
 */
export const lesson = (key: string, title: Pair, { minutes = 4, tries = null, ...rest }: LessonExtras): Lesson => ({
  key,
  id: `${key}.v1`,
  title: words(title),
  minutes,
  tries,
  ...rest,
});
/**
 * Counts from 1: the first question of a lesson with the key "a" is "a-q1". It uses the key and
 * not the id, so a revision keeps its item ids.
 */
export const itemId = ({ key }: Lesson, at: number): string => `${key}-q${at + 1}`;
