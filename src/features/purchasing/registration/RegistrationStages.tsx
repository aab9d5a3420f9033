import { useState } from 'react';
import { View } from 'react-native';

import { lookUp } from '@/core/feature/lookUp';
import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseIcon } from '@/ui/icon/PulseIcon';

import { poWrites } from '../data/poWrites';
import type { PoTaskDetail } from '../data/task';
import { AddFileSheet } from '../files/AddFileSheet';
import { Chip, ChipChoice } from '../kit/Chip';
import { ErrorText } from '../kit/ErrorText';
import { ListLine } from '../kit/ListLine';
import { TONES } from '../kit/look';
import { NoteField } from '../kit/NoteField';
import { PoSheet } from '../kit/PoSheet';
import { RailStep } from '../kit/RailStep';
import { Section } from '../kit/Section';
import { usePoWrite } from '../kit/usePoWrite';
import { approvalDatesValid, NEXT_STAGES, regChainSteps, regStageOf } from '../model/registration';
import { isOpenStatus } from '../model/tasks';
import { DatesFields, NO_DATES } from './DatesFields';

const NOTES = { questions: 'po.rs_can_repeat', approved: 'po.rs_approved_needs' } as const;
/** The paper without which a stage is not reached. */
const PAPERS = { submitted: 'registration_file', approved: 'registration_certificate' } as const;
const NOTE_MAX = 500;

function PaperNeeded({
  taskId,
  paper,
  isPresent,
}: {
  taskId: string;
  paper: (typeof PAPERS)[keyof typeof PAPERS];
  isPresent: boolean;
}) {
  const t = useT();
  const [isAdding, setIsAdding] = useState(false);
  const label = t(`po.rs_paper_${paper}`);
  return (
    <>
      <ListLine
        leading={
          <PulseIcon name={isPresent ? 'check' : 'doc'} size={18} color={TONES[isPresent ? 'green' : 'red'].ink} />
        }
        title={label}
        sub={t(isPresent ? 'po.rs_paper_present' : 'po.rs_paper_missing')}
        subInk={isPresent ? 'successInk' : 'dangerInk'}
        trailing={
          <Chip
            label={t('po.upload')}
            accessibilityLabel={`${t('po.upload')}: ${label}`}
            onPress={() => setIsAdding(true)}
          />
        }
      />
      <AddFileSheet
        visible={isAdding}
        onClose={() => setIsAdding(false)}
        where={label}
        fixedType="other"
        onSubmit={({ file }, send) => send(poWrites.upload({ entityType: 'task', entityId: taskId }, file, paper))}
      />
    </>
  );
}

function MoveForm({ task, onDone }: { task: PoTaskDetail; onDone: () => void }) {
  const t = useT();
  const { busy, notice, send } = usePoWrite();
  const [choices] = useState(NEXT_STAGES[regStageOf(task.reg_stage)]);
  const [stage, setStage] = useState(choices[0] ?? null);
  const [note, setNote] = useState('');
  const [dates, setDates] = useState(NO_DATES);
  const paper = lookUp(PAPERS, stage);
  const hasFiles = task.documents.length > 0;
  const isLast = stage === 'approved';
  const isReady =
    (!paper || hasFiles) &&
    (!isLast || approvalDatesValid(dates.approved_on, dates.expires_on)) &&
    note.length <= NOTE_MAX;
  async function move(): Promise<void> {
    const end = await send(poWrites.moveStage(task.id, { stage, note: note.trim() || null, ...(isLast && dates) }));
    if (end?.kind === 'done') onDone();
  }
  return (
    <>
      <ChipChoice
        label={t('po.rs_move')}
        items={choices.map((key) => ({ key, label: t(`po.rs_${key}`) }))}
        value={stage}
        onChange={setStage}
      />
      {paper && <PaperNeeded taskId={task.id} paper={paper} isPresent={hasFiles} />}
      {isLast && <DatesFields value={dates} onChange={setDates} />}
      <NoteField label={t('po.note')} value={note} onChange={setNote} max={NOTE_MAX} />
      <ErrorText text={notice} />
      <PulseCta label={t('po.rs_save')} busy={busy} disabled={!isReady} onPress={() => void move()} />
    </>
  );
}

/** Where a registration stands, and the way to its next stage. */
export function RegistrationStages({ task }: { task: PoTaskDetail }) {
  const t = useT();
  const [isMoving, setIsMoving] = useState(false);
  const close = () => setIsMoving(false);
  const passed = task.events.filter(({ event_type }) => event_type === 'stage').map(({ meta }) => meta?.stage);
  const mayMove = task.can_act && isOpenStatus(task.status) && task.reg_stage !== 'approved';
  return (
    <Section title={t('po.rs_stages')}>
      <View>
        {regChainSteps(task.reg_stage, passed).map(({ stage, state }) => {
          const note = state !== 'done' && lookUp(NOTES, stage);
          return (
            <RailStep
              key={stage}
              state={state}
              ink="warningInk"
              label={t(`po.rs_${stage}`)}
              note={note ? t(note) : null}
              isLast={stage === 'approved'}
            />
          );
        })}
      </View>
      {mayMove && <PulseCta label={t('po.rs_move')} onPress={() => setIsMoving(true)} />}
      <PoSheet visible={isMoving} title={t('po.rs_move')} onClose={close}>
        <MoveForm task={task} onDone={close} />
      </PoSheet>
    </Section>
  );
}
