import { realReadPorts } from '@/core/feature/readPorts';
import { onRowDone } from '@/core/sync/outbox/rowDone';
import { setSubject } from '@/core/sync/outbox/sendOrder';

import { HOME_READ } from './data/homeRead';
import { ASSIGN_TYPES, BOARD_TYPE, LESSON_TYPES, TRAINING_TYPES } from './data/send';
import { trainingSource } from './data/source';

export function installTraining(): void {
  // a finish that overtook an answer would have the lesson scored without it. Not by `dependsOn`: one refused answer
  // would take the others with it
  setSubject(LESSON_TYPES, () => 'training.lesson');
  setSubject([BOARD_TYPE], () => BOARD_TYPE);
  setSubject(ASSIGN_TYPES, () => 'training.assignments');
  // it opens the next lesson, and moves every figure
  onRowDone(TRAINING_TYPES, () => trainingSource.touch());
  onRowDone(['training.attempt_finish'], () => {
    void realReadPorts.fetchBootstrap().catch(() => undefined); // Today names the lessons that are left
    void realReadPorts.pullCollection('documents').catch(() => undefined); // a certificate lies there at once
  });
  // the switch in the settings reads the stored answer only
  onRowDone([BOARD_TYPE], () => void trainingSource.load(HOME_READ));
}
