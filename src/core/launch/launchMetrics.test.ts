import { expect, test, vi } from 'vitest';

import { createLaunchMetrics } from './launchMetrics';

test.each([
  ['Today settles', 1200, 900, 1200],
  ['the animation ends', 700, 900, 900],
])('a cold start is reported once, and lasts until %s', (_, idleAt, doneAt, interactive) => {
  const breadcrumb = vi.fn();
  const metrics = createLaunchMetrics({ now: () => 0, breadcrumb });
  metrics.mark('js_start', 100);
  metrics.mark('today_first_frame', 500.4);
  metrics.mark('today_first_frame', 600);
  metrics.todayIdle(100 + idleAt);
  expect(breadcrumb).not.toHaveBeenCalled();
  metrics.mark('launch_done', 100 + doneAt);
  metrics.todayIdle(9000);
  metrics.mark('route_decided', 9000);
  const data = { js_start: 0, today_first_frame: 400, launch_done: doneAt, today_interactive: interactive };
  expect(breadcrumb.mock.calls).toEqual([[{ category: 'launch', message: 'cold_start', data }]]);
});

test('a change of tab counts from the press, and no failure stops the next figure', () => {
  const sent: unknown[] = [];
  const metrics = createLaunchMetrics({
    now: () => 0,
    breadcrumb({ data }) {
      sent.push(data);
      throw new Error('no reporter');
    },
  });
  metrics.tabShown('inbox', 50);
  metrics.tabPress(100);
  metrics.tabPress(200);
  metrics.tabShown('inbox', 230.6);
  metrics.tabShown('inbox', 300);
  metrics.tabPress(900);
  metrics.tabShown('me', 800);
  expect(sent).toEqual([
    { tab: 'inbox', tab_switch_ms: 31 },
    { tab: 'me', tab_switch_ms: 0 },
  ]);
});
