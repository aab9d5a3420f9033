/** What is used of a tab navigator. */
export interface TabNavigation {
  emit(event: { type: 'tabPress'; target: string | undefined; canPreventDefault: true }): {
    readonly defaultPrevented: boolean;
  };
  navigate(name: string, params?: object): void;
}

interface TabRoute {
  readonly name: string;
  readonly key?: string;
  readonly params?: object;
}

type TabPress = 'prevented' | 'reTap' | 'tabSwitch';

/** A press on the tab in view goes nowhere: its stack returns to the first screen, and that to its top. */
export function pressTab(navigation: TabNavigation, { name, key, params }: TabRoute, focused: boolean): TabPress {
  const { defaultPrevented } = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
  if (defaultPrevented) return 'prevented';
  if (focused) return 'reTap';
  navigation.navigate(name, params);
  return 'tabSwitch';
}
