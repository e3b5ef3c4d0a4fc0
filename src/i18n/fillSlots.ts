import type { TextValues } from './copy';

/** Replaces each `{name}` that has a value; any other stays as written. Most tables use `{{name}}`, which `copy.ts` fills. */
export const fillSlots = (text: string, values: TextValues) =>
  text.replace(/\{(\w+)\}/g, (slot, name: string) => String(values[name] ?? slot));
