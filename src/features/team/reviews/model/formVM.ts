import { type BilingualName, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { QUESTION_GROUPS, type ReviewForm } from '../data/parseReviews';

/** With a function, since "$&" in a name would be a pattern. */
const personalise = (text: string, name: string): string => text.replaceAll(/\[(?:name|الاسم)\]/gi, () => name);

/** Also the label of an open question. */
export const questionText = ({ ar, en }: BilingualName, lang: string, firstName: string): string =>
  personalise(lang === 'ar' ? ar.trim() || en.trim() : en.trim() || ar.trim(), firstName);

export const sections = ({ questions, direction }: ReviewForm) =>
  QUESTION_GROUPS.map((group) => ({
    group,
    heading:
      group === 'core'
        ? null
        : (`review360.group_${group === 'role' ? (`role_${direction}` as const) : group}` as const),
    questions: questions.filter((question) => question.group === group),
  })).filter((section) => section.questions.length > 0);

/** All the words of a form. Nothing in them follows the answers, so they are made once. */
export function formVM({ t, lang }: ViewContext, form: ReviewForm) {
  const { person, questions } = form;
  const title = run(person.name, lang);
  const firstName = pick(person.first_name, lang) || pick(person.name, lang);
  const parts = sections(form);
  const drawn = parts.flatMap((section) => section.questions);
  return {
    title,
    meta: pick(form.roleTitle, lang),
    sections: parts.map((section) => ({
      group: section.group,
      heading: section.heading && t(section.heading),
      cards: section.questions.map((question) => ({
        id: question.key,
        text: questionText(question, lang, firstName),
        position: t('review360.question_a11y', { n: drawn.indexOf(question) + 1, total: questions.length }),
      })),
    })),
    overall: t('review360.overall_q', { name: title }),
    opens: form.opens.map((open, at) => ({
      key: open.key,
      label: questionText(open, lang, firstName),
      hint: at === form.opens.length - 1 ? t('review360.anon_hint') : null,
    })),
  };
}
