import type { BrandKitFields } from './brandKit';
import { BRAND_LIMITS as MAX } from './brandKitRecord';

/** Returns the maximum length that one of the texts exceeds, or null if none is too long. */
export function exceededLimit({ name, description, voice, typography }: BrandKitFields): number | null {
  const limits: [number, (string | null | undefined)[]?][] = [
    [MAX.nameMax, [name]],
    [MAX.descriptionMax, [description]],
    [MAX.toneCharMax, voice?.tone],
    [MAX.doCharMax, voice?.do],
    [MAX.dontCharMax, voice?.dont],
    [MAX.bannedCharMax, voice?.banned_words],
    [MAX.exampleCharMax, [voice?.example_copy]],
    [MAX.fallbackMax, [typography?.fallback]],
    [MAX.notesMax, [typography?.notes]],
  ];
  const exceeded = limits.find(([limit, texts]) => texts?.some((text) => (text?.trim().length ?? 0) > limit));
  return exceeded?.[0] ?? null;
}
