/*
 * Lists open flags from the flag store, newest business day first, under a heading with their
 * number. `own` splits the store in two: the signed-in employee's flags, or everybody else's. Each
 * row shows the reason and the date, and opens the flag where `useLink` gives a way to it. With no
 * flags the whole card disappears, heading included.
 */
import { View } from 'react-native';

import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort } from '@/core/format/when';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { useFieldUser } from '../../base/fieldUser';
import { infoOnly, reasonPill } from '../../flagPills';
import { Eyebrow } from '../../kit/Eyebrow';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Onward } from '../../kit/Onward';
import { flagPath } from '../../links';
import { useFlagStore } from '../../useFlagStore';
import { useLink } from '../data/useLink';

/**
 * Limits the rows only. With 8 flags the heading still says 8, above five rows.
 */
const SHOWN = 5;

/** The newest open flags: the employee's own, or the team's. */
export function FlagsCard({ ctx, own }: { ctx: ViewContext; own: boolean }) {
  const { id } = useFieldUser();
  const link = useLink();
  // Comparing the match with `own` serves both cases: true keeps rows whose employee is the user,
  // false keeps the rows of others.
  const flags = useFlagStore()
    .rows.filter(({ employee_id }) => (employee_id === id) === own)
    .toSorted((a, b) => Date.parse(b.business_day ?? '') - Date.parse(a.business_day ?? ''));
  if (flags.length === 0) return null;
  return (
    <>
      <Eyebrow>{ctx.t('myDay.flags', { n: flags.length })}</Eyebrow>
      <View style={look.plate}>
        {flags.slice(0, SHOWN).map((flag, at) => {
          const reason = reasonPill(ctx, flag);
          // The name is needed only among the team's flags; on the employee's own it would repeat
          // the same person.
          const meta = joined(!own && run(flag.rep_name, ctx.lang), dateShort(ctx, flag.business_day));
          // May come back empty; the row then has nothing to open and leaves out its chevron.
          const open = link(flagPath(flag.flag_id));
          return (
            <PressRow
              key={flag.flag_id}
              accessibilityLabel={joinA11y(reason?.label, meta)}
              onPress={open}
              style={[look.row, at > 0 && look.divided]}
            >
              <GlassIcon name="flag-outline" size={18} color={TONES[own ? 'amber' : (reason?.tone ?? 'amber')].fg} />
              <View style={look.grow}>
                <Text variant="label" weight="semibold" style={look.ink}>
                  {reason?.label}
                </Text>
                <Text variant="caption" style={look.soft}>
                  {meta}
                </Text>
              </View>
              {open && <Onward />}
            </PressRow>
          );
        })}
      </View>
      <Text variant="caption" style={look.soft}>
        {infoOnly(ctx)}
      </Text>
    </>
  );
}
