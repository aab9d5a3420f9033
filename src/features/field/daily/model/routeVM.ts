/*
 * Turns a recorded day's route into the pins and path of a map page and into the summary and
 * legend that go with it. Both walk the same list of stops in the same order, which is what keeps
 * their numbers equal.
 */
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { ROUTE_COLORS } from '@/ui/map/mapColors';
import type { MapPageOptions } from '@/ui/map/mapPageHtml';
import type { MapPin } from '@/ui/map/mapPin';

import { clockOf, isolated } from '../../reading/calls';
import type { DayRoute } from '../data/dayRoute';

function endText(ctx: ViewContext, route: DayRoute, end: 'start' | 'end'): string | null {
  // A missing end and an end without a time both give null, so that part drops out of the summary.
  const time = isolated(clockOf(route[end]?.at ?? null));
  return time && ctx.t(end === 'start' ? 'field.rt_started' : 'field.rt_ended', { time });
}

/** A stop has the same number on the map as in the legend, also after one without a place. */
export function routeMapPage(ctx: ViewContext, route: DayRoute): MapPageOptions {
  // An end without a place gets no pin, though its time can still appear in the summary.
  const ends = (['start', 'end'] as const).flatMap((kind): MapPin[] => {
    const place = route[kind]?.place;
    const title = endText(ctx, route, kind) ?? '';
    return place ? [{ id: kind, kind, lat: place[0], lng: place[1], title, color: ROUTE_COLORS[kind] }] : [];
  });
  // The number comes from the position in the full list, before stops without a place fall away:
  // if the second of three has none, the pins read 1 and 3.
  const stops = route.stops.flatMap(({ key, name, place, flagged }, at): MapPin[] => {
    const [title, color] = [name ?? ctx.t('field.daily_unnamed_client'), ROUTE_COLORS[flagged ? 'flagged' : 'visit']];
    return place ? [{ id: key, lat: place[0], lng: place[1], title, color, label: String(at + 1) }] : [];
  });
  return { pins: [...ends, ...stops], path: route.path, interactive: true };
}

/** Null for a day on which nothing was recorded. */
export function routeVM(ctx: ViewContext, route: DayRoute) {
  const { start, stops, path } = route;
  if (!start && stops.length === 0 && path.length === 0) return null;
  const visits = ctx.t('field.teamday_n1_visits', { n1: num(ctx, stops.length) });
  // One path point draws no line, so it takes two points, or at least one pin, for `hasPins` to
  // hold.
  return {
    hasPins: path.length > 1 || routeMapPage(ctx, route).pins.length > 0,
    summary: joined(visits, endText(ctx, route, 'start'), endText(ctx, route, 'end')),
    note: path.length > 1 ? ctx.t('field.rt_note') : null,
    legend: stops.map(({ key, name, at, place, flagged }, index) => ({
      key,
      n: index + 1,
      name: isolated(name) ?? ctx.t('field.daily_unnamed_client'),
      flagged,
      noLocation: place ? null : ctx.t('field.rt_no_location'),
      time: clockOf(at),
    })),
  };
}
