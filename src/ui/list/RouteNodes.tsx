import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { onwardGlyph } from './Chevron';

export interface RouteNode {
  readonly label: string;
  /** "final" closes the route, such as the owner's signature. */
  readonly tone: 'person' | 'hr' | 'final';
}

/** Who has to approve a request, in order. */
export function RouteNodes({ nodes }: { nodes: readonly RouteNode[] }) {
  const [onward] = useState(onwardGlyph);
  return (
    <View accessible accessibilityLabel={joinA11y(...nodes.map(({ label }) => label))} style={styles.line}>
      {Array.from(nodes, (node, at) => (
        <Fragment key={at}>
          {at > 0 && node.tone !== 'final' && <LeaveIcon name={onward} size={16} color={tokens.textColors.tertiary} />}
          <Node {...node} />
        </Fragment>
      ))}
    </View>
  );
}

function Node({ label, tone }: RouteNode) {
  const { flat } = useFinish();
  const { icon, glyph, ink, fill } = NODES[tone];
  const borderColor = flat ? tokens.flat.hairFlat : tokens.line.hair;
  return (
    <View style={[styles.node, { borderColor, backgroundColor: fill }]}>
      <LeaveIcon name={icon} size={16} color={glyph} />
      <Text variant="label" style={{ flexShrink: 1, color: ink }}>
        {label}
      </Text>
    </View>
  );
}

const { textColors, surfaces, status } = tokens;
const person = { icon: 'person' as const, glyph: textColors.secondary, ink: textColors.primary, fill: surfaces.card };
const NODES = {
  person,
  hr: { ...person, icon: 'users' as const },
  final: { icon: 'check' as const, glyph: status.success.ink, ink: status.success.ink, fill: status.success.fill },
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  node: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: 6,
    minHeight: 32,
    paddingHorizontal: 11,
    borderRadius: 16,
    borderWidth: 1,
  },
});
