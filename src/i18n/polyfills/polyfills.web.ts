import type { UiLocale } from '../locales';

/** A browser has every formatter built in; for the data that it may lack see nepaliFormats.ts. */
export function addFormatsFor(_locale: UiLocale) {}
