import { useStore } from '@/services/createStore';
import type { CopyTable } from './copy';
import { shownLocale } from './shownLocale';

/** The table in the language on screen. The component follows a change of language. */
export const useCopy = <Texts>(table: CopyTable<Texts>) => table(useStore(shownLocale));
