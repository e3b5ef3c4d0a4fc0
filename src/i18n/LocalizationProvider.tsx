import { createContext, type PropsWithChildren, use, useEffect, useLayoutEffect, useState } from 'react';
import { setApiErrorLocale } from '@/services/apiErrors';
import { useStore } from '@/services/createStore';
import { setDocumentLanguage } from '@/services/device/screen/documentLanguage';
import { setLayoutRtl } from '@/services/device/screen/layoutDirection';
import { setRequestUiLocale } from '@/services/requests';
import { useAuth } from '@/services/session/AuthProvider';
import { useProfile } from '@/services/user/profile';
import type { TextValues } from './copy';
import { formatLocaleNumber, inOwnDigits } from './format';
import { keepRetryingLanguage, switchLanguage } from './languages/switchLanguage';
import {
  getIntlLocale,
  getLocaleDirection,
  resolveVisibleUiLocale,
  type TextDirection,
  type VisibleUiLocale,
} from './locales';
import { shownLocale } from './shownLocale';
import { translate, type UiMessageKey } from './translate';

export type LocalizationState = {
  locale: VisibleUiLocale;
  direction: TextDirection;
  /** The language tag for `formatLocaleNumber` and the other functions in `format.ts`. */
  intlLocale: string;
  formatNumber: (value: number) => string;
  /** Writes a measure, such as a file's size, in the digits of the language. */
  inOwnDigits: (measure: string) => string;
  /** Switches the language at once, before the user's profile is loaded again. Doesn't change the profile. */
  setLocale: (language: string) => void;
  t: (key: UiMessageKey, values?: TextValues) => string;
};

type LocaleChoice = { userId: string; locale: VisibleUiLocale };

const LocalizationContext = createContext<LocalizationState | undefined>(undefined);

export function LocalizationProvider({ children }: PropsWithChildren) {
  const { isAuthenticated, user } = useAuth();
  const userId = isAuthenticated ? user?.id : undefined;
  const { data: cachedProfile } = useProfile({ enabled: isAuthenticated });
  const profile = userId !== undefined && cachedProfile?.id === userId ? cachedProfile : undefined;

  const [lastChoice, setLastChoice] = useState<LocaleChoice>();
  const choice = userId !== undefined && lastChoice?.userId === userId ? lastChoice : undefined;
  const wantedLocale = choice?.locale ?? resolveVisibleUiLocale(profile?.preferred_language);

  // `shownLocale` follows once the texts have loaded. A repeated call does no harm.
  useLayoutEffect(() => switchLanguage(wantedLocale));
  useEffect(keepRetryingLanguage, []);

  const locale = useStore(shownLocale);
  const direction = getLocaleDirection(locale);
  useLayoutEffect(() => {
    setApiErrorLocale(locale);
    setDocumentLanguage(locale);
  }, [locale]);

  const isProfileKnown = profile !== undefined;
  useEffect(() => {
    // Phones apply this at their next start, so it waits until the user's language is known.
    if (isProfileKnown) setLayoutRtl(direction === 'rtl');
  }, [isProfileKnown, direction]);

  const setLocale = (language: string) => {
    if (userId === undefined) return;
    const chosen = resolveVisibleUiLocale(language);
    // The caller's next requests must already be sent with the new language.
    setRequestUiLocale(chosen);
    setLastChoice({ userId, locale: chosen });
  };
  const t = (key: UiMessageKey, values?: TextValues) => translate(locale, key, values);

  const intlLocale = getIntlLocale(locale);
  const formatNumber = (value: number) => formatLocaleNumber(intlLocale, value);

  return (
    <LocalizationContext
      value={{
        locale,
        direction,
        intlLocale,
        formatNumber,
        inOwnDigits: (measure) => inOwnDigits(intlLocale, measure),
        setLocale,
        t,
      }}
    >
      {children}
    </LocalizationContext>
  );
}

/** The text direction of a screen whose language differs from the interface's. */
export const OwnTextDirection = createContext<TextDirection | null>(null);

/** Returns "ltr" outside the provider, where the texts are English. */
export const useTextDirection = () => use(OwnTextDirection) ?? use(LocalizationContext)?.direction ?? 'ltr';

export function useLocalization(): LocalizationState {
  const state = use(LocalizationContext);
  if (!state) throw new Error('useLocalization must be used within LocalizationProvider');
  return state;
}
