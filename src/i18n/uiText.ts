import { lookUp } from '@/services/parse';
import { type CopyTable, currentCopy, defineCopy, fillPlaceholders, type TextValue } from './copy';
import { useCopy } from './useCopy';

/** A table whose keys are the English texts themselves. */
export type UiTextTable<Text extends string> = CopyTable<Record<Text, string>>;

export type UiText<Table extends CopyTable<object>> = keyof ReturnType<Table> & string;

/**
 * Like `defineCopy`, for texts without names: `defineUiTexts('folders', ['Save', 'Delete {{name}}'])`. Another table
 * may translate the same text differently.
 */
export const defineUiTexts = <const Text extends string>(
  name: string,
  englishTexts: Text[],
): UiTextTable<Text> =>
  defineCopy(
    name,
    Object.fromEntries<string>(englishTexts.map((text) => [text, text])) as Record<Text, string>,
  );

type PlaceholderOf<Text extends string> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | PlaceholderOf<Rest>
  : never;

/** Requires a value for each placeholder of a text. */
type ValuesFor<Text extends string> = [PlaceholderOf<Text>] extends [never]
  ? []
  : [values: Record<PlaceholderOf<Text>, TextValue>];

/**
 * Returns a function that translates a table's English texts: `text('Delete {{name}}', { name })`. The names with "Ios"
 * are for all platforms.
 */
export function useIosUiCopy<Known extends string>(table: UiTextTable<Known>) {
  const texts = useCopy(table);
  return <Text extends Known>(text: Text, ...[values]: ValuesFor<Text>) =>
    fillPlaceholders(texts[text], values);
}

/** Returns a text in the language on screen. Components call `useIosUiCopy` instead. */
export const currentIosUiText = <Known extends string, Text extends NoInfer<Known>>(
  table: UiTextTable<Known>,
  text: Text,
  ...[values]: ValuesFor<Text>
) => fillPlaceholders(currentCopy(table)[text], values);

/** Translates a text that is known only at run time. A text that the table lacks stays as it is. */
export function getIosCompleteUiText(table: UiTextTable<string>, locale: unknown, text: string): string {
  return lookUp(table(locale), text) ?? text;
}
