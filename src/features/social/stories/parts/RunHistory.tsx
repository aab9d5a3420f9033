import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { openLink } from '@/platform/links/openLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { Card } from '@/ui/list/Card';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';

import { look } from '../../kit/look';
import { SectionHead } from '../../kit/SectionHead';
import type { Run } from '../data/collection';
import { runRowVM } from '../model/collectionVM';

export function RunHistory({ ctx, runs }: { ctx: ViewContext; runs: readonly Run[] }) {
  if (runs.length === 0) return null;
  return (
    <>
      <SectionHead title={ctx.t('social.run_history')} />
      <Card>
        {runs.map((run, index) => {
          const { at, status, link, errors } = runRowVM(ctx, run);
          return (
            <View key={run.id} style={[look.inset, index > 0 && look.hairline]}>
              <View style={look.line}>
                <Text variant="label" style={[look.primary, look.fill]}>
                  {at}
                </Text>
                {status && <Pill pill={status} />}
              </View>
              {errors.map((line) => (
                <Text key={line} variant="caption" style={look.red}>
                  {line}
                </Text>
              ))}
              {link ? (
                <LinkButton small label={ctx.t('social.open_on_facebook')} onPress={() => void openLink(link)} />
              ) : null}
            </View>
          );
        })}
      </Card>
    </>
  );
}
