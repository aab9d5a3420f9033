import { linkToRef, type PushLinks } from '@/core/nav/links';

export const TRAINING_PATH = '/training';

export const trainingPushLinks: PushLinks = {
  'training.*': linkToRef('training_course', `${TRAINING_PATH}/course`, TRAINING_PATH),
};
