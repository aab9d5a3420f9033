import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { openLink } from '@/platform/links/openLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { Card } from '@/ui/list/Card';
import { Text } from '@/ui/text/Text';
import { PILL } from '@/ui/theme/tones';

import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import { SectionHead } from '../../kit/SectionHead';
import type { DetailView } from '../model/detailVM';

/** All of a post that is only read. */
export function PostFacts({ vm }: { vm: DetailView }) {
  const t = useT();
  return (
    <View>
      <KeyValues rows={vm.facts} />
      {vm.caption ? (
        <>
          <SectionHead title={t('design.ready_post_caption')} />
          <Card>
            <View style={look.inset}>
              <Text selectable variant="body" style={look.primary}>
                {vm.caption}
              </Text>
            </View>
          </Card>
        </>
      ) : null}
      {vm.collab ? <Hint text={vm.collab} /> : null}
      <KeyValues title={t('social.what_got_posted')} rows={vm.posted} />
      <SectionHead title={t('common.history')} />
      <Card>
        <View style={look.inset}>
          {vm.timeline.map(({ tone, label, at }) => (
            <View key={label} style={look.line}>
              <View style={[styles.dot, { backgroundColor: PILL[tone].ink }]} />
              <Text variant="meta" weight="semibold" style={[look.primary, look.fill]}>
                {label}
              </Text>
              {at ? (
                <Text variant="caption" style={look.secondary}>
                  {at}
                </Text>
              ) : null}
            </View>
          ))}
        </View>
      </Card>
      <KeyValues title={t('social.platform_ids')} rows={vm.ids} />
      {vm.links.map(({ label, url }) => (
        <LinkButton key={url} label={label} onPress={() => void openLink(url)} />
      ))}
    </View>
  );
}

function KeyValues({ title, rows }: { title?: string; rows: DetailView['facts'] }) {
  if (rows.length === 0) return null;
  return (
    <>
      {title ? <SectionHead title={title} /> : null}
      <Card>
        {rows.map(({ label, value }, at) => (
          <View key={label} style={[styles.pair, at > 0 && look.hairline]}>
            <Text variant="caption" style={[look.secondary, styles.label]}>
              {label}
            </Text>
            <Text selectable variant="label" weight="semibold" style={[look.primary, look.fill]}>
              {value}
            </Text>
          </View>
        ))}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12, paddingHorizontal: 16 },
  label: { width: 90 },
  dot: { width: 9, height: 9, borderRadius: 5 },
});
