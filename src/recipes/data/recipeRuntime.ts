import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { lookUp } from '@/services/parse';
import { parseRecipeLocationValue } from './recipeLocation';
import type { RecipeMessageVariable } from './recipeMessageMetadata';
import type { RecipeVariable } from './recipeRecord';
import {
  isSwitchedOff,
  isSwitchedOn,
  readChoices,
  readClockTime,
  readMoment,
  sliderOf,
} from './variableValues';

/** An image or a document that the user gave to a variable. The composer takes it as it is. */
export type RecipeFileAttachment = PendingAttachment;

export type Project = { id: string; name: string };

/** What the user has entered, by `getVariableStateKey`. */
export type RecipeInput = {
  values: Record<string, string>;
  fileAttachments?: Record<string, RecipeFileAttachment[]>;
  /** The contexts that can be chosen, once they are known. */
  projects?: Project[];
};

export type FilledRecipeVariable = RecipeMessageVariable & {
  /** What the service gets in place of the shown value: a context's id, a place as JSON. */
  submissionValue?: string;
};

type Variable = Pick<RecipeVariable, 'id' | 'name' | 'type'> & Partial<RecipeVariable>;

export function getVariableStateKey({ id, name }: Partial<Variable>, index: number) {
  if (id?.trim()) return `id:${id.trim()}`;
  return name?.trim() ? `name:${name.trim()}:${index}` : `idx:${index}`;
}

export const takesFiles = ({ type }: Pick<Variable, 'type'>) => type === 'image' || type === 'file';

type Offer = (text: string, variable: Variable, projects?: Project[]) => string;

const whereTrue =
  (isOffered: (...offer: Parameters<Offer>) => boolean): Offer =>
  (text, ...about) =>
    isOffered(text, ...about) ? text : '';

/**
 * For an input that has no say in the default: it shows the author's own words as they are, such as "next Monday", or
 * offers nothing to choose in their place.
 */
const orDefault =
  (isOffered: (text: string) => boolean): Offer =>
  (text, { defaultValue }) =>
    text === defaultValue || isOffered(text) ? text : '';

const isMoment = (text: string) => /^\d{4}-\d\d-\d\d/.test(text) && readMoment(text) !== undefined;

/**
 * What is left of a text where the variable holds only what it offers. Its author may have changed the variable since
 * that was entered, and the user may have deleted the context.
 */
const OFFERS: Record<string, Offer> = {
  select: whereTrue((text, { options = [] }) => options.includes(text)),
  multiselect(text, { options = [] }) {
    const choices = readChoices(text, options).join(',');
    // A list that is whole stays as its author wrote it, "Food, Walks".
    return choices.replaceAll(' ', '') === text.replaceAll(' ', '') ? text : choices;
  },
  toggle: whereTrue((text) => isSwitchedOn(text) || isSwitchedOff(text)),
  slider: whereTrue((text, variable) => sliderOf(variable).has(text)),
  // Until the contexts are known, the one that was chosen counts as one of them.
  project: whereTrue(
    (text, _variable, projects) => !projects || projects.some(({ id }) => id === text.trim()),
  ),
  location: whereTrue((text) => parseRecipeLocationValue(text) !== null),
  date: orDefault(isMoment),
  datetime: orDefault(isMoment),
  time: orDefault((text) => readClockTime(text) !== undefined),
  // Files are held beside their names.
  image: orDefault(() => false),
  file: orDefault(() => false),
};

/** A choice without options can't be made: what its author has given it stands. */
const offerOf = ({ type, options }: Variable) =>
  (type === 'select' || type === 'multiselect') && !options?.length
    ? orDefault(() => false)
    : lookUp(OFFERS, type);

/**
 * What an entry is worth for its variable: what the input shows, what counts as filled in, and what the prompt gets.
 * One that was emptied, or that the variable doesn't offer any more, reads as the default again.
 */
export function worthOf(variable: Variable, entered: string | undefined, projects?: Project[]) {
  const offer = offerOf(variable);
  const read = (text = '') => (offer && text ? offer(text, variable, projects) : text);
  return read(entered) || read(variable.defaultValue);
}

/** Each variable with what it holds. */
const readRecipeInput = <Item extends Variable>(variables: Item[], input: RecipeInput) =>
  variables.map((variable, index) => {
    const key = getVariableStateKey(variable, index);
    const files = (takesFiles(variable) && input.fileAttachments?.[key]) || [];
    return { variable, key, shown: worthOf(variable, input.values[key], input.projects), files };
  });

/** `value` is what the entry is worth. */
export const isRecipeVariableFilled = (
  variable: Variable,
  value: string,
  files: RecipeFileAttachment[] = [],
) => value.trim() !== '' || (takesFiles(variable) && files.length > 0);

/** The first required variable that keeps the recipe from running. */
export const getFirstUnfilledKey = (variables: Variable[], input: RecipeInput) =>
  readRecipeInput(variables, input).find(
    ({ variable, shown, files }) => variable.required && !isRecipeVariableFilled(variable, shown, files),
  )?.key;

/** "a.pdf, b.png +1 more". The prompt has it in English, whatever the interface speaks. */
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

/** `fields` fill placeholders such as {{place.city}}. */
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

/** Characters. In a stranger's recipe the values may name each other, ten times each. */
const LONGEST_PROMPT = 1_000_000;

/** As it is when the result would be too long. */
function replaceEach(text: string, placeholder: string, value: string) {
  const pieces = text.split(placeholder);
  const length = text.length + (pieces.length - 1) * (value.length - placeholder.length);
  return length > LONGEST_PROMPT ? text : pieces.join(value);
}

type Resolution = RecipeInput & { template: string; variables: Variable[] };

/** Values go in literally and in list order. The placeholders of an empty variable stay. */
export function resolveRecipeVariableRuntime({ template, variables, ...input }: Resolution) {
  let resolvedPrompt = template;
  const displayValues: Record<string, string> = {};

  for (const { variable, key, shown, files } of readRecipeInput(variables, input)) {
    const references = [...new Set([variable.name, variable.id])].filter((reference) => reference.trim());
    const resolved =
      references.length > 0 && resolveVariable(variable.type, shown.trim(), files, input.projects);
    if (!resolved) continue;
    const fill = (suffix: string, text: string) => {
      for (const reference of references)
        resolvedPrompt = replaceEach(resolvedPrompt, `{{${reference}${suffix}}}`, text);
    };
    const { display, prompt = display, fields = [] } = resolved;
    displayValues[key] = display;
    if (prompt) fill('', prompt);
    for (const [name, text] of fields) fill(`.${name}`, text);
  }
  return { resolvedPrompt, displayValues };
}

/** The variables that have a value, as the message's card shows them. `more` words a count of further files. */
export function listFilledVariables(
  variables: Variable[],
  input: RecipeInput,
  displayValues: Record<string, string>,
  more: (count: number) => string,
) {
  return readRecipeInput(variables, input)
    .map(({ variable, key, shown, files }, index): FilledRecipeVariable => {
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
        value: displayValues[key] || (input.values[key] ? shown.trim() : ''),
        submissionValue: type === 'project' || type === 'location' ? shown.trim() : undefined,
        type: type === 'url' ? 'url' : 'text',
      };
    })
    .filter(({ value }) => value);
}
