const key = <Parts extends readonly string[]>(...parts: Parts) => ['founders', ...parts] as const;

/**
 * What the area's reads are kept under. Each read adds its path, so filters and periods need no place here, and a key is
 * also the beginning of all that is below it: `foundersKeys.ask` is every answer of the assistant.
 */
export const foundersKeys = {
  me: key('me'),
  today: key('today'),
  hidden: key('alerts', 'hidden'),
  alert: (id: string) => key('alert', id),
  reminders: key('reminders'),
  tasks: key('tasks'),
  assignees: key('assignees'),
  hub: key('hub'),
  report: (report: string) => key('report', report),
  marketClass: key('market-class'),
  drill: key('drill'),
  saved: key('saved'),
  files: key('files'),
  ask: key('ask'),
  askStart: key('ask', 'start'),
  askOptions: key('ask', 'options'),
  askThread: (id: string) => key('ask', 'thread', id),
  askQuestion: (id: string) => key('ask', 'question', id),
  askLog: key('ask', 'log'),
};

/** What a change of an alert, a task or a reminder can make old. Reports and the assistant know nothing of them. */
export const AFFECTED_KEYS = (['today', 'alerts', 'alert', 'tasks', 'reminders'] as const).map((root) => key(root));
