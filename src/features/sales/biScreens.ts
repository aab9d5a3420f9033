/*
 * Decides from the served capabilities which screen a source shows and whether it has insights. A
 * source needs both its own name and its `.bi` name for the 'bi' screen, and insights need that
 * screen.
 */
import type { BiSource } from './biStore';
import type { SalesServed } from './capabilities';

const screenOf = (source: BiSource) => (served: SalesServed) =>
  served[`sales.${source}`] && served[`sales.${source}.bi`] ? 'bi' : 'current';

/** Which of its two screens a source shows. */
export const alphaScreen = screenOf('alpha');
export const vendaroScreen = screenOf('vendaro');

export const insightsSources = (served: SalesServed): Readonly<Record<BiSource, boolean>> => ({
  alpha: served['insights.view'] && alphaScreen(served) === 'bi',
  vendaro: served['insights.view'] && vendaroScreen(served) === 'bi',
});

/** The one whose stories Today offers. */
export function homeInsightsSource(served: SalesServed): BiSource | null {
  const sources = insightsSources(served);
  // The order is the preference: the channel wins when both sources have insights.
  return (['vendaro', 'alpha'] as const).find((source) => sources[source]) ?? null;
}
