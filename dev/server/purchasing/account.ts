import { type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { personOf } from '../people';
import { type Member, memberOf, memberRoute, namesOf } from './members';
import { isIn, isLate, liveTasks } from './tasks';

const MAX_TRIES = 5;
/** Wrong codes, by employee number. */
export const triesOf = perState(() => new Map<number, number>());

function homeOf(state: State, me: Member) {
  const [mine = [], queue = []] = ['mine', 'queue'].map((scope) =>
    liveTasks(state).filter((task) => isIn(task, me, scope)),
  );
  const late = (tasks: typeof mine) => tasks.filter((task) => isLate(state, task)).length;
  return {
    user_id: me.id,
    ...namesOf(state, 'full_name', me.no),
    work_only: personOf(state, me.no).entitlements.includes('work_only'),
    roles: me.roles,
    permissions: me.permissions,
    tasks: { mine: mine.length, mine_overdue: late(mine), queue: queue.length, queue_overdue: late(queue) },
  };
}

export const accountRoutes = [
  memberRoute('GET', '/po/home', null, ({ state, me }) => homeOf(state, me)),
  signedIn('POST', '/po/link', ({ state, body, caller: { person } }) => {
    const me = memberOf(state, person);
    const tries = triesOf(state).get(person.no) ?? 0;
    if (me?.linked) refuse(409, 'conflict', { reason: 'already_linked' });
    if (tries >= MAX_TRIES) refuse(429, 'rate_limited', { reason: 'too_many_attempts' });
    if (!me?.code || me.code !== body['code']) {
      triesOf(state).set(person.no, tries + 1);
      return refuse(400, 'bad_request', { reason: 'wrong_or_expired_code' });
    }
    Object.assign(me, { linked: true, code: null });
    return { body: { data: homeOf(state, me) } };
  }),
  memberRoute('GET', '/po/notify-settings', null, ({ me }) => me.settings),
  memberRoute('PUT', '/po/notify-settings', null, ({ me, body }) => {
    if (body['notify_telegram'] && !body['telegram_chat_id'])
      refuse(422, 'validation_failed', {}, 'A chat id is required');
    me.settings = body;
  }),
];
