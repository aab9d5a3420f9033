/*
 * Draws three parts of the request page: the heading with its facts, a card for one delivered
 * version, and the row of action buttons. Texts, tones and files arrive ready in the view models,
 * so the code here decides only on looks and on which callback a tap reaches: `onOpen` or
 * `onSheet`.
 */
import { isolateText } from '@/core/format/bidi';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Tile } from '@/ui/list/Tile';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';

import { Block, Line, Panel, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { Facts } from '../desk/Facts';
import { Files } from '../desk/Files';
import type { FileVM } from '../desk/fileVM';
import type { ActionKey, DetailActions, RequestDetailVM } from './detailVM';

/**
 * The `cm` lines use their own text as key, so they have to differ from each other. The
 * description is free text and is isolated, so that its writing direction does not disturb what
 * surrounds it.
 */
export const HeadCard = ({ vm }: { readonly vm: RequestDetailVM }) => (
  <Panel>
    <Line>
      <Tile tone={vm.tone} icon={vm.icon} />
      <Rest>
        <Text variant="bodyLarge" accessibilityRole="header">
          {vm.title}
        </Text>
        <Caption text={vm.meta} />
        <Caption text={vm.products} />
        <Caption text={vm.requestedBy} />
      </Rest>
    </Line>
    {vm.pill && (
      <Line>
        <Pill pill={vm.pill} />
      </Line>
    )}
    <Facts facts={vm.facts} />
    {vm.description ? <Text variant="note">{isolateText(vm.description)}</Text> : null}
    {vm.cm.map((line) => (
      <Caption key={line} text={line} />
    ))}
  </Panel>
);

export const VersionCard = ({
  vm,
  onOpen,
}: {
  readonly vm: RequestDetailVM['deliveries'][number];
  readonly onOpen: (file: FileVM) => void;
}) => (
  <Panel gap={4}>
    <Line>
      <Tile tone={vm.current ? 'amber' : 'stone'} icon="image" />
      <Rest>
        <Text variant="label" weight="semibold">
          {vm.title}
        </Text>
        <Caption text={vm.meta} />
      </Rest>
    </Line>
    <Files files={vm.files} onOpen={onOpen} />
  </Panel>
);

interface ButtonsProps {
  readonly actions: DetailActions;
  readonly onSheet: (key: ActionKey) => void;
  readonly onOpen: (target: string) => void;
}

export const ActionButtons = ({ actions: { buttons, note }, onSheet, onOpen }: ButtonsProps) => (
  <Block gap={8}>
    {buttons.map((button, at) => {
      // A button either names a `sheet` or carries a `target` to open; null marks the second sort.
      const sheet = 'sheet' in button ? button.sheet : null;
      const props = {
        label: button.label,
        // The `in` test is repeated because a null `sheet` would not narrow `button` to the shape
        // that has `target`.
        onPress: () => ('sheet' in button ? onSheet(button.sheet) : onOpen(button.target)),
      };
      // Only the first button can pulse, and only for approving or picking a date: approve
      // followed by cancel gives one pulsing button and one ghost button in the danger look.
      // Labels serve as keys and must be unique within the list.
      return at === 0 && (sheet === 'approve' || sheet === 'pickDate') ? (
        <PulseCta key={props.label} {...props} />
      ) : (
        <GhostButton key={props.label} {...props} danger={sheet === 'cancel'} />
      );
    })}
    <Caption text={note} />
  </Block>
);
