import { tx, type ViewContext } from '@/core/format/viewContext';
import type { Language } from '@/core/lang/i18n';
import { ARABIC_AUTONYM } from '@/core/lang/languageChoice';

interface LanguageFacts {
  /** The one on the HR card. */
  readonly hrLang: Language | null;
  readonly appLang: Language;
  /** Tapped, and not confirmed yet. */
  readonly asking: Language | null;
  readonly failed: boolean;
}

export interface LanguageView {
  readonly title: string | null;
  readonly rows: readonly {
    readonly lang: Language;
    readonly title: string;
    readonly meta: string | null;
    readonly selected: boolean;
  }[];
  readonly card: { readonly title: string | null; readonly body: string | null };
  readonly confirm: {
    readonly title: string;
    readonly action: string | null;
    readonly cancel: string | null;
    readonly busy: string | null;
  } | null;
  readonly error: string | null;
}

export function languageVM(ctx: ViewContext, { hrLang, appLang, asking, failed }: LanguageFacts): LanguageView {
  const names = [
    { lang: 'ar', title: ARABIC_AUTONYM },
    { lang: 'en', title: tx(ctx, 'me.english') },
  ] as const;
  const rows = names.flatMap(({ lang, title }) =>
    title
      ? [{ lang, title, meta: lang === hrLang ? tx(ctx, 'me.from_your_hr_card') : null, selected: lang === appLang }]
      : [],
  );
  const language = rows.find(({ lang }) => lang === asking)?.title ?? '';
  const question = asking && tx(ctx, 'me.switch_language_q', { language });
  return {
    title: tx(ctx, 'me.language'),
    rows,
    card: {
      title: tx(ctx, 'me.language_is_shared_with_the_web'),
      body: tx(ctx, 'me.changing_it_here_changes_it_on'),
    },
    confirm: question
      ? {
          title: question,
          action: tx(ctx, 'me.switch_and_restart'),
          cancel: tx(ctx, 'common.cancel'),
          busy: tx(ctx, 'me.restarting'),
        }
      : null,
    error: failed ? tx(ctx, 'me.language_couldnt_be_changed') : null,
  };
}
