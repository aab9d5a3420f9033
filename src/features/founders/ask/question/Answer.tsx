import { StyleSheet, View } from 'react-native';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { AnswerBlocks } from '../answer/AnswerBlocks';
import { askText } from '../copy/askText';
import { followUpChips } from '../copy/plainText';
import { type AnswerBlock, blockOf } from '../data/answer';
import type { AskQuestion } from '../data/question';
import { AnswerActions } from '../parts/AnswerActions';
import { AssistantWho } from '../parts/Bubble';
import { FaintLine } from '../parts/FaintLine';
import { FollowUps } from '../parts/FollowUps';
import { PillButton } from '../parts/PillButton';
import { answerMenu, rowMenu } from './answerMenus';
import { askForFile, type FileFormat } from './askForFile';
import { useAnswerActions } from './useAnswerActions';
import { useMenuSheet } from './useMenuSheet';

export interface AnswerProps {
  q: AskQuestion;
  /** Of the thread. */
  title: string | null;
  /** In another screen than the assistant's. */
  compact?: boolean;
  /** Makes a task of the answer, or of one line of it. */
  onTask?: (question: AskQuestion, text?: string) => void;
  /** Leads to where the next question is written. */
  onCompose?: () => void;
  /** Asks that in the same thread. */
  onFollowUp?: (text: string) => void;
  /** Nothing can be asked now. */
  disabled?: boolean;
}

const FOR_FILES = new Set<AnswerBlock['type']>(['tiles', 'compare', 'ranking', 'chart', 'table']);

/** What a question that is settled has come to. */
export function Answer({ q, title, compact = false, onTask, onCompose, onFollowUp, disabled = false }: AnswerProps) {
  const { t, lang, r } = useBoardCopy();
  const { busy, busyFile, message, copied, shareFile, pdf, copy } = useAnswerActions();
  const menu = useMenuSheet();
  const blocks = q.blocks ?? [];
  if (q.error || blocks.length === 0) {
    return (
      <>
        <AssistantWho />
        <FaintLine tone="bad" text={t(`founders.ask_error_${q.error ?? 'engine_failed'}`)} />
      </>
    );
  }

  const exportable = blocks.some(({ type }) => FOR_FILES.has(type));
  const ownFile = (format: FileFormat) => blockOf(blocks, 'files')?.items.find((own) => own.format === format);
  function makeFile(format: FileFormat): void {
    const own = ownFile(format);
    if (own) shareFile(own);
    else onFollowUp?.(askForFile(q.question, format, lang));
  }
  const way = { t, lang, onTask, onCompose, onFollowUp, disabled, copy: (text: string) => void copy(text) };
  const openMenu = () =>
    menu.open(
      answerMenu(q, {
        ...way,
        exportable,
        busy: busy !== null,
        disabled: !ownFile('xlsx') && (disabled || !onFollowUp),
        pdf: () => pdf(q, title),
        excel: () => makeFile('xlsx'),
      }),
    );
  return (
    <View style={styles.column}>
      <View style={styles.who}>
        <AssistantWho />
        <PillButton label={askText('answer_menu', lang)} onPress={openMenu} />
      </View>
      <AnswerBlocks
        blocks={blocks}
        sunken={compact}
        busyFile={busyFile}
        onFile={shareFile}
        onItem={(press) => menu.open(rowMenu(q, press, way))}
      />
      {!compact && onFollowUp && <FollowUps items={followUpChips(q, lang)} disabled={disabled} onAsk={onFollowUp} />}
      {!compact && onTask && (
        <AnswerActions
          busy={busy}
          filesWaiting={disabled}
          exportable={exportable}
          onExcel={() => makeFile('xlsx')}
          onSlides={() => makeFile('pptx')}
          onPdf={() => pdf(q, title)}
          onTask={() => onTask(q)}
        />
      )}
      {message && <FaintLine tone="bad" text={r(message)} />}
      {copied && <FaintLine text={t('founders.ask_copied')} />}
      {menu.sheet}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12 },
  who: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
