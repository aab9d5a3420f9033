/*
 * Leads a post from its audience through its content to the preview, and on to sending. The outer
 * component waits for the snapshot and then has either a path to leave for or an opening, from
 * which the inner one runs the form. The draft, the step and the errors come from `useComposer`;
 * view models word them and one of three parts draws the present step. One button in the bar moves
 * on from each step, and a sheet tells when the change is queued.
 */
import { Redirect } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useFirst } from '@/core/feature/useFirst';
import { useNav } from '@/core/feature/useNav';
import { StepBars } from '@/ui/list/StepBars';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { SavedOfflineSheet } from '@/ui/sheet/SavedOfflineSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { defaultScope } from '../../data/newsBootstrap';
import { type News, useNews } from '../../data/useNews';
import { MY_POSTS_PATH } from '../../links';
import { audienceVM, reach } from '../model/audienceVM';
import { errorText } from '../model/checks';
import { contentVM } from '../model/contentVM';
import { type ComposerMode, type Opening, openingOf } from '../model/opening';
import { previewVM, stepLabel, STEPS_TOTAL } from '../model/previewVM';
import { AudienceStep } from '../parts/AudienceStep';
import { ContentStep } from '../parts/ContentStep';
import { PreviewStep } from '../parts/PreviewStep';
import { Quiet } from '../parts/Quiet';
import { People } from './People';
import { useComposer } from './useComposer';

/** Writes a post, corrects a queued one, or edits a published one. Once open it outlasts the lock. */
export function ComposerScreen({ mode }: { mode: ComposerMode }) {
  const news = useNews();
  const { snapshot, ctx } = news;
  // Null stands for no answer yet while the snapshot is gated. The opening that comes first has to
  // stay, or a later snapshot would change the basis of a draft that is being written.
  const opening = useFirst(() => (snapshot.gated ? null : openingOf(mode, snapshot, ctx.lang, news.outbox.statusOf)));
  // An edit of a post that the snapshot does not hold, for example, leads to one's own posts, or
  // to the start for someone who may not post.
  if (typeof opening === 'string') return <Redirect href={opening} />;
  // The form is a component of its own because its hooks need an opening and cannot be called
  // after an early return.
  return opening && <Composer news={news} opening={opening} />;
}

function Composer({ news, opening }: { news: News; opening: Opening }) {
  const { ctx, online } = news;
  const { t } = ctx;
  // Taken from the opening and not from the present snapshot, so the scope stays as it was when
  // the composer opened, while `ctx` and `online` follow the news.
  const { boot, post } = opening;
  const nav = useNav(news.inert);
  // `before` is the step to go back to; without one the frame gets no step back. `form` gathers
  // the rest: moving on, photos, failure and the queued state.
  const { draft, options, step, before, errors, change, ...form } = useComposer(news, opening);
  const audience = audienceVM(ctx, { draft, options, scope: defaultScope(boot), online });
  // who a published post has reached was settled when it went out
  const count = post ? null : reach(draft, options);
  const label = stepLabel(ctx, step);
  // One element for two places: on the audience step when named people are chosen, and on the
  // content step when a published post is edited. Only one step is drawn at a time, so it is never
  // shown twice.
  const people = <People news={news} opening={opening} options={options} draft={draft} onChange={change} />;
  // An edit names no number. For a new post whose reach is not known the button counts 0, whereas
  // the preview row leaves the number out.
  const actions = {
    audience: t('news.next_content'),
    content: t('news.next_preview'),
    preview: post ? t('news.save_changes') : t('news.publish_to_people', { count: count ?? 0 }),
  };

  // Being offline does not disable the button; it adds a note on the preview. Only an audience
  // without a team holds it back. In the sheet, done goes back, while seeing one's posts replaces
  // the composer, so that going back from there does not return to a form already sent.
  return (
    <TaskFrame
      title={t(post ? 'news.edit_post' : 'news.new_post')}
      onBack={nav.back}
      onStepBack={before && (() => form.goTo(before))}
      backLabel={t('common.back')}
      page={step}
      top={
        <View accessible accessibilityLabel={label.a11y} style={styles.steps}>
          <StepBars step={label.filled} total={STEPS_TOTAL} />
          <Quiet text={label.text} />
        </View>
      }
      bar={
        <StickyBar
          label={actions[step]}
          disabled={step === 'audience' && audience.noTeam !== null}
          note={step === 'preview' && !online ? t('news.youre_offline_the_post_is_saved') : null}
          busy={form.isPicking}
          bottom={0}
          onPress={form.next}
        />
      }
    >
      <View style={styles.column}>
        {form.failure && <ErrorBanner text={t(form.failure)} />}
        {step === 'audience' && (
          <AudienceStep vm={audience} draft={draft} error={errorText(ctx, errors, 'audience')} onChange={change}>
            {draft.audience === 'people' && people}
          </AudienceStep>
        )}
        {step === 'content' && (
          <ContentStep
            ctx={ctx}
            vm={contentVM(ctx, draft, errors, post !== null)}
            draft={draft}
            photoError={form.photoError && t(form.photoError)}
            onChange={change}
            onAddPhotos={(room) => void form.addPhotos(room)}
          >
            {post && people}
          </ContentStep>
        )}
        {step === 'preview' && (
          <PreviewStep vm={previewVM(ctx, { draft, options, boot, post, count })} onStep={form.goTo} />
        )}
      </View>
      <SavedOfflineSheet
        visible={form.isQueued}
        title={t('common.waiting_to_send')}
        body={post ? t('news.queued_edit_body') : t('news.queued_post_body', { count: count ?? 0 })}
        done={t('news.done')}
        view={t('news.see_my_posts')}
        onDone={nav.back}
        onView={() => nav.replace(MY_POSTS_PATH)}
      />
    </TaskFrame>
  );
}

const styles = StyleSheet.create({ steps: { gap: 6, paddingBottom: 6 }, column: { gap: 16 } });
