/*
 * Turns the facts about notification settings into the texts and switch states that the page
 * draws. `notificationsVM` puts the model together and leaves the phone's permission, the quiet
 * hours and the training switches to a helper each. `visibleCategories` picks the categories, and
 * SWITCHES holds their look and their condition. A text can be missing: a notice or row without
 * its title is left out whole, while a missing secondary text just stays null.
 */
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { activitiesServed, anyActivities } from '@/features/events/rights';
import type { IconName } from '@/ui/icon/glyphs';

import type { MeBootstrap } from '../data/meBootstrap';
import { CATEGORIES, type CategoryId, DEFAULT_QUIET, type NotificationPrefs } from '../data/notificationPrefs';

interface Category {
  readonly icon: IconName;
  readonly title: TextKey;
  readonly meta: TextKey;
  /** Whether it can ever concern the employee; always when missing. */
  isOffered?(boot: MeBootstrap | null): boolean;
}

/**
 * The Record type makes the compiler ask for an entry for each CategoryId, so a lookup by id finds
 * one. The order of the keys here does not matter, as the page follows CATEGORIES.
 */
const SWITCHES: Readonly<Record<CategoryId, Category>> = {
  approvals: {
    icon: 'check',
    title: 'me.approvals',
    meta: 'me.your_teams_requests_and_decisions',
    // One of the three roles is enough. Without a bootstrap this is false, so approvals stay
    // hidden until the roles are known.
    isOffered: (boot) => Boolean(boot && (boot.employee.is_manager || boot.employee.is_hr || boot.employee.is_owner)),
  },
  hr: { icon: 'doc', title: 'common.hr', meta: 'me.replies_to_your_requests_and_questions' },
  payroll: { icon: 'wallet', title: 'common.payroll', meta: 'me.payslip_ready_never_the_amount' },
  announcements: { icon: 'mega', title: 'common.company_news', meta: 'me.announcements_meetings_reminders' },
  events: {
    icon: 'cal',
    title: 'common.doctor_events',
    meta: 'me.events_category_desc',
    // The `?? false` is needed: without a bootstrap the chain gives undefined, which
    // `visibleCategories` would read as "no condition" and offer.
    isOffered: (boot) => boot?.served_capabilities.includes('events.view') ?? false,
  },
  activities: {
    icon: 'check',
    title: 'events.compliance_title',
    meta: 'me.activities_category_desc',
    isOffered: (boot) => anyActivities(activitiesServed(boot?.served_capabilities)),
  },
};

/**
 * A category without a condition gives undefined and is let in by `?? true`; a false from a
 * condition stays false. With a null bootstrap that leaves hr, payroll and announcements.
 */
export const visibleCategories = (boot: MeBootstrap | null): readonly CategoryId[] =>
  CATEGORIES.filter((id) => SWITCHES[id].isOffered?.(boot) ?? true);

export interface NotificationsFacts {
  readonly boot: MeBootstrap | null;
  readonly prefs: NotificationPrefs;
  /** Whether the phone lets notifications through; null until it was asked. */
  readonly osGranted: boolean | null;
  /** Whether the app may still ask for that. */
  readonly osAskable: boolean;
  /** `board` is null when the employee has no team board. */
  readonly training: { readonly served: boolean; readonly board: boolean | null } | null;
  /** The last change is saved here and not sent yet. */
  readonly pending: boolean;
  readonly online: boolean;
  /** The last change could not be saved. */
  readonly failed: boolean;
}

export interface NotificationsModel {
  readonly title: string | null;
  /** Notifications are off on the phone itself. `ask`: a question will do, and nobody has to look for the setting. */
  readonly osOff: {
    readonly title: string;
    readonly body: string | null;
    readonly action: string | null;
    readonly ask: boolean;
  } | null;
  readonly pendingNote: string | null;
  readonly error: string | null;
  readonly rows: readonly {
    readonly id: CategoryId;
    readonly icon: IconName;
    readonly title: string;
    readonly meta: string | null;
    readonly on: boolean;
    /**
     * What a screen reader says for the switch; it falls back to the title, so it is there
     * whenever the row is.
     */
    readonly a11y: string;
  }[];
  /** The one that is always on. */
  readonly system: { readonly title: string; readonly meta: string | null; readonly trailing: string | null } | null;
  readonly note: string | null;
  readonly quiet: {
    readonly section: string | null;
    readonly title: string;
    readonly meta: string | null;
    readonly on: boolean;
    readonly a11y: string;
  } | null;
  readonly training: {
    readonly section: string | null;
    readonly rows: readonly { readonly id: 'streak' | 'board'; readonly title: string; readonly on: boolean }[];
  } | null;
}

function osOffOf(ctx: ViewContext, { osGranted, osAskable: ask }: NotificationsFacts): NotificationsModel['osOff'] {
  // Compared with false on purpose: null means that the phone has not answered yet, and
  // `!osGranted` would warn too early.
  if (osGranted !== false) return null;
  const title = tx(ctx, ask ? 'me.notifications_off_on_this_phone' : 'me.notifications_off_in_phone_settings');
  if (!title) return null;
  // The explanation is for those who must find the setting themselves; where the app can still
  // ask, the action is enough.
  const body = ask ? null : tx(ctx, 'me.notifications_off_body');
  return { title, body, action: tx(ctx, ask ? 'me.turn_on_notifications' : 'me.open_phone_settings'), ask };
}

/**
 * Hours of null mean off, yet the default ones are shown, so that the employee sees what the
 * switch would turn on: 22:00 to 07:00 with `on` false.
 */
function quietOf(ctx: ViewContext, { quiet_hours: hours }: NotificationPrefs): NotificationsModel['quiet'] {
  const { from, to } = hours ?? DEFAULT_QUIET;
  const title = tx(ctx, 'me.quiet_hours_from_to', { from, to });
  if (!title) return null;
  return {
    section: tx(ctx, 'me.quiet_hours'),
    title,
    meta: tx(ctx, 'me.notices_are_held_until_morning', { to }),
    on: hours !== null,
    a11y: tx(ctx, 'me.quiet_hours_a11y', { from, to }) ?? title,
  };
}

function trainingOf(ctx: ViewContext, { training, prefs }: NotificationsFacts): NotificationsModel['training'] {
  if (!training?.served) return null;
  // `as const` keeps the ids and keys as literals, which the row type and `tx` rely on.
  const switches = [
    { id: 'streak', key: 'training.setting_streak_reminder', on: prefs.training_streak },
    { id: 'board', key: 'training.setting_show_on_board', on: training.board },
  ] as const;
  // Drops a switch without a title and the board of an employee who has none. The test is against
  // null, because false is a switch that is off and must stay.
  const rows = switches.flatMap(({ id, key, on }) => {
    const title = tx(ctx, key);
    return title && on !== null ? [{ id, title, on }] : [];
  });
  // With no row left the whole section goes, so that no heading stands alone.
  return rows.length > 0 ? { section: tx(ctx, 'training.title'), rows } : null;
}

export function notificationsVM(ctx: ViewContext, facts: NotificationsFacts): NotificationsModel {
  const { boot, prefs, pending, online, failed } = facts;
  // Read before the model is built, since this title decides whether the system row exists at all.
  const system = tx(ctx, 'common.system');
  return {
    title: tx(ctx, 'me.notifications'),
    osOff: osOffOf(ctx, facts),
    pendingNote: pending && !online ? tx(ctx, 'me.saved_applies_when_online') : null,
    error: failed ? tx(ctx, 'me.setting_couldnt_be_saved') : null,
    rows: visibleCategories(boot).flatMap((id) => {
      const { icon, title: key, meta } = SWITCHES[id];
      const title = tx(ctx, key);
      // An empty array makes `flatMap` skip the category, so the rows can be fewer than the
      // visible categories.
      if (!title) return [];
      const a11y = tx(ctx, 'me.category_notifications_a11y', { category: title }) ?? title;
      // Just a true counts as on. A missing entry would show as off, so the default of on must
      // already be in the preferences that come in.
      return [{ id, icon, title, meta: tx(ctx, meta), on: prefs.categories[id] === true, a11y }];
    }),
    system: system ? { title: system, meta: tx(ctx, 'me.sync_and_security'), trailing: tx(ctx, 'me.always_on') } : null,
    note: tx(ctx, 'me.security_and_account_notices_always_reach'),
    quiet: quietOf(ctx, prefs),
    training: trainingOf(ctx, facts),
  };
}
