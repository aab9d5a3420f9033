import { askText } from '../copy/askText';
import { type Affix, rootQuestion } from '../copy/plainText';

const FORMATS = ['xlsx', 'pptx'] as const;
export type FileFormat = (typeof FORMATS)[number];

const MARK = '\u0000';

function affixOf(format: FileFormat, lang: string): Affix {
  const [prefix = '', suffix = ''] = askText(`as_${format}`, lang, { question: MARK }).split(MARK);
  return { prefix, suffix };
}

/** What was asked, before a file was made of its answer. */
export const firstAsked = (question: string): string =>
  rootQuestion(
    question,
    FORMATS.flatMap((each) => ['ar', 'en'].map((of) => affixOf(each, of))),
  );

/** The question that has the assistant make a file of an answer. */
export const askForFile = (question: string, format: FileFormat, lang: string): string =>
  askText(`as_${format}`, lang, { question: firstAsked(question) });
