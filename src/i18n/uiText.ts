import { lookUp } from '@/services/parse';
import { type CopyTable, currentCopy, defineCopy, fillPlaceholders, type TextValue } from './copy';
import { useCopy } from './useCopy';

/** A table whose keys are the English wordings themselves. */
export type UiTexts<Text extends string> = CopyTable<Record<Text, string>>;

/** One of a table's wordings. */
export type UiText<Table extends CopyTable<object>> = keyof ReturnType<Table> & string;

/** Like `defineCopy`, for loose texts that need no names. Another table may translate the same wording differently. */
export const defineUiTexts = <const Text extends string>(name: string, wordings: Text[]): UiTexts<Text> =>
  defineCopy(name, Object.fromEntries<string>(wordings.map((text) => [text, text])) as Record<Text, string>);

type PlaceholderOf<Text extends string> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | PlaceholderOf<Rest>
  : never;

/** What has to be given with a text: a value for each of its placeholders. */
type ValuesFor<Text extends string> = [PlaceholderOf<Text>] extends [never]
  ? []
  : [values: Record<PlaceholderOf<Text>, TextValue>];

/** The component's texts by their English wording. They follow a change of language. */
export function useIosUiCopy<Known extends string>(table: UiTexts<Known>) {
  const texts = useCopy(table);
  return <Text extends Known>(text: Text, ...[values]: ValuesFor<Text>) =>
    fillPlaceholders(texts[text], values);
}

/** A text for data code, alerts and errors, in the language on screen. A component takes `useIosUiCopy`. */
export const currentIosUiText = <Known extends string, Text extends NoInfer<Known>>(
  table: UiTexts<Known>,
  text: Text,
  ...[values]: ValuesFor<Text>
) => fillPlaceholders(currentCopy(table)[text], values);

/** For a wording that is known only at run time: one that the table lacks stays as it is. */
export function getIosCompleteUiText(table: UiTexts<string>, locale: unknown, text: string): string {
  return lookUp(table(locale), text) ?? text;
}
