import { FlashList } from '@shopify/flash-list';
import { Fragment, type ReactElement, useCallback, useMemo } from 'react';
import {
  type FlatList,
  type LayoutChangeEvent,
  Platform,
  type RefreshControlProps,
  useWindowDimensions,
  View,
  type ViewProps,
} from 'react-native';
import Animated from 'react-native-reanimated';

import { pageInset } from '@/ui/dock/pageInset';
import { useDockScroll } from '@/ui/dock/useDockScroll';

import { LIST_TUNING } from './listTuning';

export interface ListItem {
  /** Unique in its list. */
  readonly key: string;
  /** Items of one type are taken to be about equally high. */
  readonly type?: string;
}

export interface LongListProps<Item extends ListItem> {
  readonly data: readonly Item[];
  /** The same function for as long as it draws the same, or every item is drawn again. */
  readonly renderItem: (entry: { item: Item; index: number }) => ReactElement | null;
  readonly ListHeaderComponent?: ReactElement | null;
  /** Such as the spinner of the next page, or its error. */
  readonly ListFooterComponent?: ReactElement | null;
  readonly ListEmptyComponent?: ReactElement | null;
  readonly refreshControl?: ReactElement<RefreshControlProps>;
  /** The end is less than a screen away. It may come again for the same page: ignore it while one is loading. */
  readonly onEndReached?: () => void;
  /** How many screens of items are mounted. */
  readonly windowSize?: number;
  /** What the items draw besides themselves: another value draws them all again. */
  readonly extraData?: unknown;
  /** It begins right under what stands above it. */
  readonly flush?: boolean;
}

const AnimatedList = Animated.createAnimatedComponent(FlashList) as unknown as typeof FlashList;

const keyOf = ({ key }: ListItem): string => key;
const typeOf = ({ type }: ListItem): string | undefined => type;
// on, it would leave what a refresh brings above the upper edge
const STAYS_AT_TOP = { disabled: true } as const;
const BATCH = { initialDrawBatchSize: LIST_TUNING.initialNumToRender } as const;
// in a browser, a list with nothing to press in it could not be scrolled by keys
const KEYBOARD = Platform.OS === 'web' ? ({ tabIndex: 0 } as const) : null;

/** A cell tells its height a moment later. A list that has become shorter by then would throw. */
function Cell({ onLayout, ...cell }: ViewProps) {
  const tell = useCallback(
    (event: LayoutChangeEvent) => {
      try {
        onLayout?.(event);
      } catch (error) {
        if (!String(error).includes('index out of bounds')) throw error;
      }
    },
    [onLayout],
  );
  return <View {...cell} onLayout={tell} />;
}

/** A list of any length, in a tab or outside one. It fills its parent, and mounts only the items around the view. */
export function LongList<Item extends ListItem>({
  renderItem,
  windowSize = LIST_TUNING.windowSize,
  flush = false,
  ...list
}: LongListProps<Item>) {
  const { contentContainerStyle, ref, ...dock } = useDockScroll<FlatList>();
  const screen = useWindowDimensions().height;
  const inset = useMemo(
    () => ({ ...pageInset, ...(flush && { paddingTop: 0 }), ...contentContainerStyle }),
    [flush, contentContainerStyle],
  );
  // the list hands a mounted cell on to another item: without the key, that one would show the state of the one before
  const draw = useCallback(
    ({ item, index }: { item: Item; index: number }) => (
      <Fragment key={item.key}>{renderItem({ item, index })}</Fragment>
    ),
    [renderItem],
  );
  return (
    <AnimatedList
      {...list}
      {...dock}
      // the tab bar only asks it to scroll to the top
      ref={ref as never}
      renderItem={draw}
      keyExtractor={keyOf}
      getItemType={typeOf}
      CellRendererComponent={Cell}
      drawDistance={((windowSize - 1) / 2) * screen}
      overrideProps={BATCH}
      onEndReachedThreshold={1}
      maintainVisibleContentPosition={STAYS_AT_TOP}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      {...KEYBOARD}
      contentContainerStyle={inset}
    />
  );
}
