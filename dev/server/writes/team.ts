import { fetchReviewList } from '@/features/team/reviews/data/reviewCalls';
import { reviewWrites } from '@/features/team/reviews/data/reviewWrites';
import { rulesWrites } from '@/features/team/rules/data/rulesWrites';
import { structureWrites } from '@/features/team/structure/data/structureWrites';

import type { State } from '../area';
import { CARDEVA, idOf, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { questionsOf } from '../team/reviewQuestions';
import { formsOf, reviewsArea } from '../team/reviewsArea';
import { move, structureView } from '../team/structure';
import { rulesOf } from '../team/teamRules';
import type { AreaWrites } from './sample';

const [LAYLA, SARA] = [1001, 1003];
const [OMAR, ZAINAB, YASIR, ALI] = [1002, 1004, 1005, 1007].map((no) => idOf(no)) as [string, string, string, string];

const newCycle = (state: State) => reviewsArea.controls?.['newCycle']?.(state, {});

export const team: AreaWrites = {
  samples: {
    'PUT /team-rules': {
      who: LAYLA,
      make(_, state) {
        const rules = rulesOf(state);
        rules.max_off_per_day = null;
        const save = (max_off_per_day: number) => rulesWrites.save({ max_off_per_day });
        return { first: save(2), corrected: save(3), shown: async () => [rules.max_off_per_day], words: [2, 3] };
      },
    },
    'POST /team-rules/brand-days': {
      who: LAYLA,
      make(n, state) {
        const { brandDays } = rulesOf(state);
        const day = dayAt(state, 40 + n);
        const save = (reason: string) =>
          rulesWrites.saveBrandDay({ brand_id: CARDEVA.id, from: day, to: day, reason, applies: 'team', people: [] });
        const shown = async () => [...brandDays.values()].map(({ reason }) => reason);
        return { first: save('Congress'), corrected: save('Course'), shown, words: ['Congress', 'Course'] };
      },
    },
    'POST /team-rules/brand-days/cancel': {
      who: LAYLA,
      make(n, state) {
        const { brandDays } = rulesOf(state);
        const id = `cancelled-${n}`;
        const [from, to] = [dayAt(state, 60), dayAt(state, 60)];
        brandDays.set(id, { ...brandDays.get('bd-b')!, id, from, to });
        const write = rulesWrites.cancelBrandDay(id);
        return { first: write, corrected: write, shown: async () => [brandDays.has(id)], words: [false, false] };
      },
    },
    'POST /team-rules/structure/move': {
      who: LAYLA,
      make(_, state) {
        const ali = personOf(state, ALI);
        ali.manager = OMAR;
        const to = (manager: string) => structureWrites.move(ALI, manager, 'person');
        return { first: to(ZAINAB), corrected: to(YASIR), shown: async () => [ali.manager], words: [ZAINAB, YASIR] };
      },
    },
    'POST /team-rules/structure/undo': {
      who: LAYLA,
      make(_, state) {
        const [layla, ali] = [personOf(state, LAYLA), personOf(state, ALI)];
        ali.manager = OMAR;
        move(state, layla, { employee_id: ALI, manager_id: ZAINAB, mode: 'person' });
        const write = structureWrites.undo(structureView(state, layla).undo?.batch_id ?? '');
        return { first: write, corrected: write, shown: async () => [ali.manager], words: [OMAR, OMAR] };
      },
    },
    'POST /review360/forms/:id/submit': {
      who: SARA,
      make(_, state) {
        newCycle(state);
        const form = () => formsOf(state, personOf(state, SARA))[0]!;
        const { assignment_id: id, question_count: count } = form();
        const answers = Object.fromEntries(questionsOf(count).map(({ key }) => [key, 4]));
        const submit = (overall: number) => reviewWrites.submit(id, { answers, overall, keep: null, change: null });
        return { first: submit(4), corrected: submit(3), shown: async () => [form().status], words: ['done', 'done'] };
      },
    },
    'POST /review360/idea': {
      who: SARA,
      make(_, state) {
        newCycle(state);
        const shown = async () => [(await fetchReviewList())?.idea_done];
        return {
          first: reviewWrites.idea('Fewer forms'),
          corrected: reviewWrites.idea('Shorter forms'),
          shown,
          words: [true, true],
        };
      },
    },
  },
};
