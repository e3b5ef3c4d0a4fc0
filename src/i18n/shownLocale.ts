import { createStore } from '@/services/createStore';
import { DEFAULT_UI_LOCALE, type VisibleUiLocale } from './locales';

/** The language on screen; `switchLanguage` changes it. */
export const shownLocale = createStore<VisibleUiLocale>(DEFAULT_UI_LOCALE);
