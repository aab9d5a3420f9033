// What only the phone's own code does, and no page shows by being opened.
import { setTimeout as sleep } from 'node:timers/promises';

import { PASSWORD } from '../server/people';
import type { Language, Trial } from './trial';

export interface Story {
  employee: number;
  language: Language;
  /** The app gets the address of a receiver of crash reports. */
  reports?: true;
  play(trial: Trial, received: readonly string[]): Promise<void>;
}

const TASK_SUCCEEDED = 1;
const NAVIGATION_BAR = 48;

export const STORIES = {
  tabs: {
    employee: 1003,
    language: 'en',
    async play({ phone, enter, reach, report }) {
      await enter();
      for (const tab of [/^Services/, /^Inbox/, /^Me$/, /^Change password/]) await phone.press(tab);
      await reach('/password');
      phone.back();
      await reach('/me');
      const before = phone.tell<number>('commits');
      await sleep(2000);
      const drawn = phone.tell<number>('commits') - before;
      report('frozen tabs rest', drawn > 3 && `React never stops drawing: ${drawn} commits in two idle seconds`);
    },
  },

  counts: {
    employee: 1003,
    language: 'ar',
    async play({ phone, reach, report }) {
      phone.start();
      await reach('/login');
      const isWrong = (count: number) =>
        phone.tell('pluralOf', 'ar', count) !== new Intl.PluralRules('ar').select(count);
      const wrong = [0, 1, 2, 3, 11, 100, 1000, 1003, 1809, 25_011].filter(isWrong);
      report('counts have the plural that a browser gives them', wrong.length > 0 && `not ${wrong.join()}`);
    },
  },

  navigationBar: {
    employee: 1000,
    language: 'ar',
    async play({ phone, enter, reach, report }) {
      await enter();
      phone.open('/sample-approvers/add');
      const { buttons } = await reach('/sample-approvers/add');
      const room = phone.tell<number>('roomBelow', buttons.at(-1));
      report('the button of a settings page clears the navigation bar', room < NAVIGATION_BAR && `${room} below it`);
    },
  },

  leave: {
    employee: 1003,
    language: 'en',
    async play({ phone, server, enter, reach, report }) {
      const leaves = () => server.controls.writes().filter(({ type }) => type === 'leave.create').length;
      const tries = () => phone.requests.filter(({ path }) => path.endsWith('/mutations')).length;
      await enter();
      phone.open('/leave/new');
      await reach('/leave/new');
      phone.setOnline(false);
      for (const button of [/^Annual/, /^Date/, /^Next month/, /^Tuesday/, /^Send request/]) await phone.press(button);
      await phone.settle();
      phone.start();
      await reach('/');
      report('a start without network', leaves() > 0 && 'the leave has arrived without a network');

      const triesBefore = tries();
      server.controls.fail({ path: '/mutations', drop: 'after' });
      phone.setOnline(true);
      await phone.settle(() => tries() >= triesBefore + 2);
      report('a leave filed offline arrives once, though its answer is lost', leaves() !== 1 && `${leaves()} arrived`);

      const isLoaded = phone.tell<boolean>('hasGlobal', '__SENTRY__') || phone.reported.length > 0;
      report('without an address there is no crash reporter', isLoaded && 'it was loaded');
    },
  },

  background: {
    employee: 1003,
    language: 'ar',
    async play({ phone, enter, report }) {
      const results = () => phone.tell<number[]>('taskResults');
      await enter();
      phone.start(false);
      phone.tell('runTasks');
      await phone.settle(() => results().length > 0);
      report('the background task, without a screen', results()[0] !== TASK_SUCCEEDED && 'it failed');
    },
  },

  reporter: {
    employee: 1003,
    language: 'ar',
    reports: true,
    async play({ phone, person, signIn, reach, report }, received) {
      const arrival = async (text: string) => {
        const find = () => received.find((envelope) => envelope.includes(text));
        await phone.settle(() => find() !== undefined);
        return find()!;
      };
      await signIn();
      const bearer = phone.requests.map(({ headers }) => headers.get('authorization')).findLast(Boolean)!;
      phone.breakKey('tarvo-guide-popup-27', `no room for ${bearer} of ${person.phone}, password=${PASSWORD}`);
      const error = await arrival('no room for');
      const secrets = [bearer.replace('Bearer ', ''), PASSWORD, person.phone.slice(-10)];
      report(
        'an error arrives with its tags, and without secrets',
        !error.includes('"where":"guide_once_popup"') && 'it has no "where"',
        !error.includes(`"user":{"id":"${person.id}"`) && 'it has no user',
        ...secrets.map((secret) => phone.reported.join().includes(secret) && `${secret} was reported`),
      );

      phone.start();
      phone.tell('crash', 'too early');
      await arrival('too early');
      await phone.settle(() => phone.faults.some((fault) => fault.includes('too early'))); // Android hears of it too
      phone.faults.length = 0;
      await reach('/');
      report('a crash at the very start arrives');
    },
  },
} satisfies Record<string, Story>;
