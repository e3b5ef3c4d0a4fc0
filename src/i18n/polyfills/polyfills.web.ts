import type { UiLocale } from '../locales';

/** Browsers have every formatter built in. `nepaliFormats.ts` has the data that some of them lack. */
export function addFormatsFor(_locale: UiLocale) {}
