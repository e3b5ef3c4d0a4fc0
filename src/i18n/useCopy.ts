import { useStore } from '@/services/createStore';
import type { CopyTable } from './copy';
import { shownLocale } from './shownLocale';

/** Returns the table in the language on screen. The component renders again when the language changes. */
export const useCopy = <Texts>(table: CopyTable<Texts>) => table(useStore(shownLocale));
