/*
 * Answers the requests of the founders' board: alerts, reminders, tasks and the people to choose
 * from. The handlers keep no data of their own; they check the request and pass the state on to
 * the modules that hold it. Each route is wrapped so that due reminders are settled before its
 * handler runs, which makes the lists and counts it reads agree with the clock.
 */
import { trimmedOf } from '../../../src/core/feature/parse';
import { DAY_MS } from '../../../src/core/format/days';
import type { Ask, Json, Route, State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { BRANDS, isOwner, type Person } from '../people';
import { alertBody, alertDetail, alertsIn, foundAlert, keepAlert, solvedSince } from './alerts/alerts';
import { threadAbout } from './ask';
import { forFounders } from './forFounders';
import { foundersOf, nameOf } from './founders';
import { pulseOf } from './pulse';
import { addReminder, dropReminder, remindersOf, settleReminders } from './reminders';
import { type Lang, langOf } from './reports/report';
import { actOnTask, addTask, tasksDue, tasksPage } from './tasks';

function today(ask: Ask): Json {
  const { state } = ask;
  const alerts = alertsIn(state, 'open', langOf(ask));
  // The last 24 hours, not the calendar day before. An alert counts as new if it was first seen
  // since then, or if it has come back, however old it is.
  const since = state.now() - DAY_MS;
  return {
    pulse: pulseOf(state),
    alerts,
    counts: {
      open: alerts.length,
      hidden: alertsIn(state, 'hidden', 'ar').length,
      reminders: remindersOf(state).length,
    },
    tasks_today: tasksDue(state, langOf(ask)),
    generated_at: new Date(state.now()).toISOString(),
    since_yesterday: {
      new: alerts.filter((alert) => alert['returned'] || Date.parse(String(alert['first_seen_at'])) >= since).length,
      resolved: solvedSince(state, since),
    },
  };
}

/**
 * What a founder does, against the state the alert is then kept in.
 */
const ACTS = { done: 'done', hide: 'hidden', unhide: 'open' } as const;

function act(ask: Ask, id: string): Json {
  const { state, body } = ask;
  const alert = foundAlert(state, id, langOf(ask)) ?? refuse(404, 'not_found');
  const action = trimmedOf(body['action']);
  // Own keys only, since a plain "in" would also accept inherited names such as "toString".
  if (!action || !Object.hasOwn(ACTS, action)) return refuseFields([{ field: 'action', code: 'invalid' }]);
  keepAlert(state, id, { state: ACTS[action as keyof typeof ACTS] });
  return alertBody(state, alert);
}

/**
 * Blocked people are left out, and so are founders, who have their own list. The owner is named
 * apart and taken out of the people, so he is not offered twice; if he is blocked or a founder
 * himself, the owner is null.
 */
function assignees(state: State, lang: Lang): Json {
  const asChoice = (person: Person) => ({ ...nameOf(person), job_title: person.job[lang] });
  const people = [...state.people.values()].filter(({ blocked, founder }) => !blocked && !founder);
  const owner = people.find(isOwner);
  return {
    founders: foundersOf(state).map(asChoice),
    owner: owner ? asChoice(owner) : null,
    people: people.filter((person) => person !== owner).map(asChoice),
    brands: BRANDS.map(({ id, name }) => ({ id, name: name[lang] })),
  };
}

const routes = [
  forFounders('GET', '/founders/today', (ask) => ({ body: today(ask) })),
  forFounders('GET', '/founders/alerts', (ask) => ({
    body: { alerts: alertsIn(ask.state, ask.query.get('state') === 'hidden' ? 'hidden' : 'open', langOf(ask)) },
  })),
  forFounders('GET', '/founders/alerts/:id', ({ state, ...ask }, { id }) => ({
    body: {
      ...alertDetail(state, foundAlert(state, id, langOf(ask)) ?? refuse(404, 'not_found')),
      ask_thread_id: threadAbout(state, id),
    },
  })),
  forFounders('POST', '/founders/alerts/:id/act', (ask, { id }) => ({ body: act(ask, id) })),
  forFounders('GET', '/founders/reminders', ({ state }) => ({ body: { reminders: remindersOf(state) } })),
  forFounders('POST', '/founders/reminders', ({ state, caller: { person }, body }) => ({
    body: addReminder(state, person, body),
  })),
  forFounders('DELETE', '/founders/reminders/:id', ({ state }, { id }) => {
    dropReminder(state, id);
    return { status: 204 };
  }),
  forFounders('GET', '/founders/tasks', (ask) => {
    const { state, caller, query } = ask;
    // Without parameters the page shows the open tasks of everyone.
    const asked = { seg: query.get('seg') ?? 'open', who: query.get('who') ?? 'everyone', lang: langOf(ask) };
    return { body: tasksPage(state, caller.person, asked, remindersOf(state)) };
  }),
  forFounders('POST', '/founders/tasks', (ask) => ({
    body: addTask(ask.state, ask.caller.person, ask.body, langOf(ask)),
  })),
  forFounders('POST', '/founders/tasks/:id/act', (ask, { id }) => ({
    body: actOnTask(ask.state, id, ask.body['action'], langOf(ask)),
  })),
  forFounders('GET', '/founders/assignees', (ask) => ({ body: assignees(ask.state, langOf(ask)) })),
];

/** A reminder that fell due meanwhile comes first: nothing runs on a timer. */
const settled = ({ method, path, answer }: Route): Route => ({
  method,
  path,
  // Settling comes first because it changes what the handler reads: an alert hidden until now has
  // to be open again in this very answer.
  answer(ask, params) {
    settleReminders(ask.state);
    return answer(ask, params);
  },
});

/**
 * Only the wrapped routes leave the module, so a route added to the list above gets the settling
 * without further work.
 */
export const boardRoutes = routes.map(settled);
