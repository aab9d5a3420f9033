import { cut } from '@/core/format/cut';
import type { Translate } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';

import type { MenuAction } from '../../menu/menuActions';
import type { AnswerItemPress } from '../answer/itemPress';
import { askText } from '../copy/askText';
import { answerPlainText, MAX_TASK_TITLE, rankItemText, tableRowName, tableRowText } from '../copy/plainText';
import { blockOf } from '../data/answer';
import type { AskQuestion } from '../data/question';
import { labelIn } from '../wire';

export interface AnswerMenu {
  readonly title: string;
  readonly preview: string;
  readonly actions: readonly MenuAction[];
}

interface Way {
  readonly t: Translate;
  readonly lang: string;
  readonly copy: (text: string) => void;
  readonly onTask?: (question: AskQuestion, text?: string) => void;
}

interface AnswerWay extends Way {
  readonly exportable: boolean;
  readonly busy: boolean;
  readonly disabled: boolean;
  readonly pdf: () => void;
  readonly excel: () => void;
  readonly onCompose?: () => void;
}

const given = (actions: readonly (MenuAction | false | undefined)[]): readonly MenuAction[] =>
  actions.filter((action) => action !== false && action !== undefined);

export function answerMenu(q: AskQuestion, way: AnswerWay): AnswerMenu {
  const { t, lang, copy, exportable, busy, disabled, pdf, excel, onTask, onCompose } = way;
  const blocks = q.blocks ?? [];
  const text = () => answerPlainText({ question: q.question, blocks, lang, t, now: clock.now() });
  return {
    title: askText('answer_menu', lang),
    preview: blockOf(blocks, 'headline')?.text ?? q.question,
    actions: given([
      { key: 'copy', label: askText('copy_text', lang), icon: 'copy', onPress: () => copy(text()) },
      exportable && { key: 'pdf', label: askText('share_pdf', lang), icon: 'doc', disabled: busy, onPress: pdf },
      exportable && {
        key: 'xlsx',
        label: askText('share_excel', lang),
        icon: 'down',
        disabled: busy || disabled,
        onPress: excel,
      },
      onTask && { key: 'task', label: askText('make_task', lang), icon: 'tasks', onPress: () => onTask(q) },
      onCompose && { key: 'follow', label: askText('ask_follow_up', lang), icon: 'spark', onPress: onCompose },
    ]),
  };
}

interface RowWay extends Way {
  readonly disabled: boolean;
  readonly onFollowUp?: (text: string) => void;
}

export function rowMenu(q: AskQuestion, press: AnswerItemPress, way: RowWay): AnswerMenu {
  const { t, lang, copy, disabled, onTask, onFollowUp } = way;
  const isRank = press.kind === 'rank';
  const name = isRank ? labelIn(press.item.label, lang) : tableRowName(press.block, press.row, lang, t);
  const preview = isRank
    ? rankItemText(press.block, press.item, press.rank, lang, t)
    : tableRowText(press.block, press.row, lang, t);
  const isTotal = !isRank && press.total;
  return {
    title: askText('row_menu', lang),
    preview,
    actions: given([
      onFollowUp !== undefined &&
        name !== '' &&
        !isTotal && {
          key: 'ask',
          label: askText('ask_about_this', lang),
          icon: 'spark',
          disabled,
          onPress: () => onFollowUp(askText('ask_about_row', lang, { item: name })),
        },
      onTask && {
        key: 'task',
        label: askText('make_task_short', lang),
        icon: 'tasks',
        onPress: () => onTask(q, cut(preview, MAX_TASK_TITLE)),
      },
      { key: 'copy', label: askText('copy', lang), icon: 'copy', onPress: () => copy(preview) },
    ]),
  };
}
