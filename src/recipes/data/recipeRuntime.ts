/** Fills in a recipe's prompt: "Weather in {{city}}" becomes "Weather in Pune". Also checks the user's entries. */

import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { lookUp } from '@/services/parse';
import { parseRecipeLocationValue } from './recipeLocation';
import type { RecipeMessageVariable } from './recipeMessageMetadata';
import type { RecipeVariable, VariableType } from './recipeRecord';
import {
  isSwitchedOff,
  isSwitchedOn,
  readChoices,
  readClockTime,
  readMoment,
  sliderOf,
} from './variableValues';

export type RecipeFileAttachment = PendingAttachment;

/** A context. The service calls it a project. */
export type Project = { id: string; name: string };

/** What the user has entered, by the keys of `getVariableStateKey`. */
export type RecipeInput = {
  values: Record<string, string>;
  fileAttachments?: Record<string, RecipeFileAttachment[]>;
  /** The contexts that can be chosen. Undefined until they have loaded. */
  projects?: Project[];
};

export type FilledRecipeVariable = RecipeMessageVariable & {
  /** What the service gets instead of the shown value, such as a context's id. */
  submissionValue?: string;
};

type Variable = Pick<RecipeVariable, 'id' | 'name' | 'type'> & Partial<RecipeVariable>;

/** Some variables have no id, or not even a name. */
export function getVariableStateKey({ id, name }: Partial<Variable>, index: number) {
  if (id?.trim()) return `id:${id.trim()}`;
  return name?.trim() ? `name:${name.trim()}:${index}` : `idx:${index}`;
}

export const takesFiles = ({ type }: Pick<Variable, 'type'>) => type === 'image' || type === 'file';

/** Returns the valid part of an entry, or an empty string. */
type Validator = (text: string, variable: Variable, projects?: Project[]) => string;

const keepAny: Validator = (text) => text;

const keepIf =
  (isValid: (...args: Parameters<Validator>) => boolean): Validator =>
  (text, ...rest) =>
    isValid(text, ...rest) ? text : '';

/** Like `keepIf`, but also keeps the author's default, such as "next Monday" for a date. */
const keepDefaultOr =
  (isValid: (text: string) => boolean): Validator =>
  (text, { defaultValue }) =>
    text === defaultValue || isValid(text) ? text : '';

/** For files, and for choices without options. */
const keepOnlyDefault = keepDefaultOr(() => false);

const isMoment = (text: string) => /^\d{4}-\d\d-\d\d/.test(text) && readMoment(text) !== undefined;

/** An entry may be invalid if the author has changed the options since. */
const VALIDATORS: Record<VariableType, Validator> = {
  text: keepAny,
  textarea: keepAny,
  number: keepAny,
  url: keepAny,
  email: keepAny,
  color: keepAny,
  select: keepIf((text, { options = [] }) => options.includes(text)),
  multiselect(text, { options = [] }) {
    const choices = readChoices(text, options).join(',');
    // If every choice is valid, the text stays as written, such as "Food, Walks" with a space.
    return choices.replaceAll(' ', '') === text.replaceAll(' ', '') ? text : choices;
  },
  toggle: keepIf((text) => isSwitchedOn(text) || isSwitchedOff(text)),
  slider: keepIf((text, variable) => sliderOf(variable).has(text)),
  // Until the contexts have loaded, any choice counts as valid.
  project: keepIf((text, _variable, projects) => !projects || projects.some(({ id }) => id === text.trim())),
  location: keepIf((text) => parseRecipeLocationValue(text) !== null),
  date: keepDefaultOr(isMoment),
  datetime: keepDefaultOr(isMoment),
  time: keepDefaultOr((text) => readClockTime(text) !== undefined),
  // The user's files are in `fileAttachments`, so only the author's default is a valid text.
  image: keepOnlyDefault,
  file: keepOnlyDefault,
};

const validatorOf = ({ type, options }: Variable) =>
  (type === 'select' || type === 'multiselect') && !options?.length
    ? keepOnlyDefault
    : (lookUp(VALIDATORS, type) ?? keepAny);

/** Returns the user's entry, or the default if that is empty or no longer valid. */
export function effectiveValueOf(variable: Variable, entered: string | undefined, projects?: Project[]) {
  const validate = validatorOf(variable);
  const keepValid = (text = '') => text && validate(text, variable, projects);
  return keepValid(entered) || keepValid(variable.defaultValue);
}

const readRecipeInput = <Item extends Variable>(variables: Item[], input: RecipeInput) =>
  variables.map((variable, index) => {
    const key = getVariableStateKey(variable, index);
    const files = (takesFiles(variable) && input.fileAttachments?.[key]) || [];
    return { variable, key, value: effectiveValueOf(variable, input.values[key], input.projects), files };
  });

/** `value` is the result of `effectiveValueOf`. */
export const isRecipeVariableFilled = (
  variable: Variable,
  value: string,
  files: RecipeFileAttachment[] = [],
) => value.trim() !== '' || (takesFiles(variable) && files.length > 0);

export const getFirstUnfilledKey = (variables: Variable[], input: RecipeInput) =>
  readRecipeInput(variables, input).find(
    ({ variable, value, files }) => variable.required && !isRecipeVariableFilled(variable, value, files),
  )?.key;

/** For example, "a.pdf, b.png +1 more". In the prompt, this is always in English. */
export function summarizeAttachmentNames(
  files: RecipeFileAttachment[],
  more = (count: number) => `+${count} more`,
) {
  const names = files.map(({ name }) => name).filter(Boolean);
  return names.slice(0, 2).join(', ') + (names.length > 2 ? ` ${more(names.length - 2)}` : '');
}

function getFilePromptDisplay(files: RecipeFileAttachment[]) {
  const names = summarizeAttachmentNames(files);
  if (!names || !files.some(({ type }) => type === 'image')) return names;
  return `${names} (see attached image${files.length > 1 ? 's' : ''})`;
}

const PLACE_FIELDS = [
  'address',
  'city',
  'region',
  'country',
  'postalCode',
  'latitude',
  'longitude',
  'timezone',
] as const;

/**
 * How a variable is shown to the user. `prompt` is its text in the prompt, if different. `fields` fill placeholders
 * such as {{place.city}}.
 */
type Resolved = { display: string; prompt?: string; fields?: [name: string, text: string][] };

function resolveVariable(
  type: string,
  value: string,
  files: RecipeFileAttachment[],
  projects: Project[] = [],
): Resolved | null {
  if (files.length > 0)
    return { display: summarizeAttachmentNames(files), prompt: getFilePromptDisplay(files) };
  if (type === 'project') return { display: projects.find(({ id }) => id === value)?.name || value };
  if (type !== 'location') return { display: value };
  const place = parseRecipeLocationValue(value);
  return (
    place && { display: place.label, fields: PLACE_FIELDS.map((name) => [name, String(place[name] ?? '')]) }
  );
}

/** In a malicious recipe, values that contain each other's placeholders could grow without limit. */
const MAX_PROMPT_LENGTH = 1_000_000;

function replaceEach(text: string, placeholder: string, value: string) {
  const pieces = text.split(placeholder);
  const length = text.length + (pieces.length - 1) * (value.length - placeholder.length);
  return length > MAX_PROMPT_LENGTH ? text : pieces.join(value);
}

type Resolution = RecipeInput & { template: string; variables: Variable[] };

/**
 * Replaces the placeholders in the order of the variables, so a value may contain the placeholder of a later one.
 * Placeholders of empty variables stay.
 */
export function resolveRecipeVariableRuntime({ template, variables, ...input }: Resolution) {
  let resolvedPrompt = template;
  const displayValues: Record<string, string> = {};

  for (const { variable, key, value, files } of readRecipeInput(variables, input)) {
    const placeholderNames = [...new Set([variable.name, variable.id])].filter((name) => name.trim());
    const resolved =
      placeholderNames.length > 0 && resolveVariable(variable.type, value.trim(), files, input.projects);
    if (!resolved) continue;
    const fill = (suffix: string, text: string) => {
      for (const name of placeholderNames)
        resolvedPrompt = replaceEach(resolvedPrompt, `{{${name}${suffix}}}`, text);
    };
    const { display, prompt = display, fields = [] } = resolved;
    displayValues[key] = display;
    if (prompt) fill('', prompt);
    for (const [name, text] of fields) fill(`.${name}`, text);
  }
  return { resolvedPrompt, displayValues };
}

/**
 * Returns the variables with a value, for the message's card and for the service, which fills in the prompt. `more`
 * returns the text for further files, such as "+2".
 */
export function listFilledVariables(
  variables: Variable[],
  input: RecipeInput,
  displayValues: Record<string, string>,
  more: (count: number) => string,
) {
  return readRecipeInput(variables, input)
    .map(({ variable, key, value, files }, index): FilledRecipeVariable => {
      const { type } = variable;
      const names = {
        name: variable.name || `variable_${index}`,
        label: variable.label || variable.name || undefined,
      };
      const [file, ...others] = files;
      if (file) {
        return {
          ...names,
          value: file.uri,
          type: file.type === 'image' || type === 'image' ? 'image' : 'file',
          mimeType: file.mimeType,
          fileName: file.name ? file.name + (others.length > 0 ? ` ${more(others.length)}` : '') : undefined,
        };
      }
      return {
        ...names,
        // There is no display value if the recipe has no prompt, or the variable neither a name nor an id. Then only
        // the user's own entry is listed.
        value: displayValues[key] || (input.values[key] ? value.trim() : ''),
        submissionValue: type === 'project' || type === 'location' ? value.trim() : undefined,
        type: type === 'url' ? 'url' : 'text',
      };
    })
    .filter(({ value }) => value);
}
