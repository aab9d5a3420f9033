/*
 * Puts the forms for new designs, posts, boosts and ready posts side by side as tabs and shows the
 * one in front. The rights in `served` decide which tabs are offered, the route's parameters
 * decide which opens first, and `select` records the visited ones so that they stay mounted while
 * hidden. The routes at the end connect this to the address.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { oneOf } from '@/core/feature/parse';
import { run } from '@/core/format/names';
import { LinkButton } from '@/ui/button/LinkButton';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';

import { Line, Rest } from '../desk/Block';
import { hiddenOrGated, LeaveTo } from '../desk/hiddenOrGated';
import { useBase } from '../desk/useBase';
import { useParam } from '../desk/useParam';
import { DESIGN_PATH, NEW_REQUEST_TABS, type NewRequestTab, READY_TAB_PATH, STUDIO_PATH } from '../links';
import { BoostTab } from '../plans/BoostTab';
import { PostsTab } from '../plans/PostsTab';
import { ReadyPostScreen } from '../ready/ReadyPostScreen';
import { NewRequestScreen } from './NewRequestScreen';

/**
 * Names, for each tab, the entry of `served` that must be set for the tab to be offered.
 */
const RIGHTS = { design: 'create', posts: 'campaigns', boost: 'boosts', ready: 'readyPosts' } as const;

type Props = Partial<Readonly<Record<'tab' | 'retry' | 'from' | 'brand' | 'month', string | null>>>;

/** All that can be filed, a tab each. A tab that was shown stays mounted, with what was typed into it. */
export function NewRequestShell({ tab, retry = null, from = null, brand = null, month = null }: Props) {
  const base = useBase();
  const { ctx, acting, served } = base;
  // Computed once, at mounting. A `retry` or `from` outweighs `tab`, because only the design form
  // takes them: `tab` "posts" together with a `retry` opens "design".
  const [wanted, setWanted] = useState(() => (retry || from ? 'design' : oneOf(tab, NEW_REQUEST_TABS)));
  const [shown, setShown] = useState<readonly NewRequestTab[]>([]);
  const offered = NEW_REQUEST_TABS.filter((each) => served[RIGHTS[each]]);
  // Falls back to the first offered tab when the wanted one is not served; with none offered it is
  // undefined and the screen is left below.
  const active = offered.find((each) => each === wanted) ?? offered[0];
  // The early returns stand after the hooks, since React needs the same hooks on each render.
  const blocked = hiddenOrGated(base);
  if (blocked) return blocked;
  if (!active) return <LeaveTo path={acting ? STUDIO_PATH : DESIGN_PATH} />;

  const select = (next: NewRequestTab) => {
    // `active` is added too, because the tab that opened first was never selected and would
    // otherwise be unmounted on leaving it. Going from design to boost gives both, while posts
    // stays unmounted until it is chosen.
    setShown([...new Set([...shown, active, next])]);
    setWanted(next);
  };
  // Handed to each mounted tab, which places it in its own page.
  const top = (
    <View style={{ gap: 6, paddingBottom: 6 }}>
      {acting && (
        <Line>
          <Rest>
            <Text variant="label" weight="semibold">
              {ctx.t('design.filing_for', { name: run(acting.name, ctx.lang) })}
            </Text>
          </Rest>
          <LinkButton small label={ctx.t('design.filing_change')} onPress={acting.change} />
        </Line>
      )}
      <FlatChipRow
        onSelect={select}
        chips={offered.map((key) => ({ key, label: ctx.t(`design.tab_${key}`), selected: key === active }))}
      />
    </View>
  );
  // Filtering `offered` keeps the tabs in a fixed order whatever the order of visits, and drops a
  // visited tab whose right is gone. The key keeps each form's state while it is hidden.
  return offered
    .filter((each) => each === active || shown.includes(each))
    .map((each) => {
      const props = { top, away: each !== active };
      return (
        <View key={each} style={{ flex: 1, display: props.away ? 'none' : 'flex' }} {...hidden(props.away)}>
          {each === 'design' && <NewRequestScreen {...props} retry={retry} from={from} />}
          {each === 'posts' && <PostsTab {...props} startBrand={brand} startMonth={month} />}
          {each === 'boost' && <BoostTab {...props} />}
          {each === 'ready' && <ReadyPostScreen {...props} />}
        </View>
      );
    });
}

/**
 * Reads the parameters of the route, so that the shell itself works on plain props.
 */
export function NewRequestRoute() {
  const param = useParam();
  return (
    <NewRequestShell
      tab={param('tab')}
      retry={param('retry')}
      from={param('from')}
      brand={param('brand')}
      month={param('month')}
    />
  );
}

/**
 * Draws nothing of its own and leads on to the tab for ready posts.
 */
export const ReadyPostRoute = () => <LeaveTo path={READY_TAB_PATH} />;
