import { recordOf, textOf, listOf } from '@/core/feature/parse';

import { LEARN_CAPABILITY } from '../links';

/** Of the bootstrap, what training hangs on. */
export interface TrainingBootstrap {
  readonly capabilities: readonly string[];
  readonly mutations: readonly string[];
  /** The server knows the daily reminder, whether it is on or off. */
  readonly hasStreakReminder: boolean;
}

export function parseTrainingBootstrap(body: unknown): TrainingBootstrap {
  const {
    served_capabilities: capabilities,
    supported_mutations: mutations,
    notification_prefs: prefs,
  } = recordOf(body);
  return {
    capabilities: listOf(capabilities, textOf),
    mutations: listOf(mutations, textOf),
    hasStreakReminder: typeof recordOf(prefs)['training_streak'] === 'boolean',
  };
}

export type TrainingServed = Readonly<
  Record<'learn' | 'play' | 'board' | 'team' | 'assign' | 'unassign' | 'nudge' | 'overview' | 'streakPref', boolean>
>;

/** What the employee may see and do. Without "training.learn" nothing of it counts. */
export function trainingServed(boot: TrainingBootstrap | null): TrainingServed {
  const learn = boot?.capabilities.includes(LEARN_CAPABILITY) ?? false;
  const may = (capability: string) => learn && boot!.capabilities.includes(`training.${capability}`);
  const takes = (...types: string[]) => learn && types.every((type) => boot!.mutations.includes(`training.${type}`));
  const team = may('team');
  return {
    learn,
    play: takes('attempt_start', 'answer', 'attempt_finish'),
    board: takes('board'),
    team,
    assign: team && may('assign') && takes('assign'),
    unassign: team && may('assign') && takes('unassign'),
    nudge: team && may('nudge') && takes('nudge'),
    overview: may('overview'),
    streakPref: learn && boot!.hasStreakReminder,
  };
}

/** Of somebody whose rights are not known, such as behind the lock. */
export const NOTHING_SERVED: TrainingServed = trainingServed(null);
