import { parseRecipeLocationValue } from './recipeLocation';
import type { RecipeMessageVariable } from './recipeMessageMetadata';
import type { RecipeVariable } from './recipeRecord';

/** An image or a document that the user gave to a variable. The composer takes it as it is. */
export type RecipeFileAttachment = {
  id: string;
  type: 'image' | 'document';
  uri: string;
  name: string;
  mimeType: string;
  size?: number;
};

/** What the user has entered, by `getVariableStateKey`. */
export type RecipeInput = {
  values: Record<string, string>;
  fileAttachments?: Record<string, RecipeFileAttachment[]>;
};

export type FilledRecipeVariable = RecipeMessageVariable & {
  /** What the service gets in place of the shown value: a context's id, a place as JSON. */
  submissionValue?: string;
};

type Variable = Pick<RecipeVariable, 'id' | 'name' | 'type' | 'label' | 'required' | 'defaultValue'>;

export function getVariableStateKey({ id, name }: Partial<Variable>, index: number) {
  if (id?.trim()) return `id:${id.trim()}`;
  return name?.trim() ? `name:${name.trim()}:${index}` : `idx:${index}`;
}

export const takesFiles = ({ type }: Pick<Variable, 'type'>) => type === 'image' || type === 'file';

/** An entry that was emptied reads as the default again. */
export const shownValue = (variable: Pick<Variable, 'defaultValue'>, entered: string | undefined) =>
  entered || variable.defaultValue || '';

/** Each variable with what it holds. */
const readRecipeInput = <Item extends Variable>(variables: Item[], input: RecipeInput) =>
  variables.map((variable, index) => {
    const key = getVariableStateKey(variable, index);
    const files = (takesFiles(variable) && input.fileAttachments?.[key]) || [];
    return { variable, key, shown: shownValue(variable, input.values[key]), files };
  });

export function isRecipeVariableFilled(
  variable: Variable,
  value: string,
  files: RecipeFileAttachment[] = [],
) {
  if (variable.type === 'location') return parseRecipeLocationValue(value) !== null;
  return value.trim() !== '' || (takesFiles(variable) && files.length > 0);
}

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

export type Project = { id: string; name: string };

/** `fields` fill placeholders such as {{place.city}}. */
type Resolved = { display: string; prompt?: string; fields?: [name: string, text: string][] };

function resolveVariable(
  type: string,
  value: string,
  files: RecipeFileAttachment[],
  projects: Project[],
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

type Resolution = RecipeInput & { template: string; variables: Variable[]; projects?: Project[] };

/** Values go in literally and in list order. The placeholders of an empty variable stay. */
export function resolveRecipeVariableRuntime({ template, variables, projects = [], ...input }: Resolution) {
  let resolvedPrompt = template;
  const displayValues: Record<string, string> = {};

  for (const { variable, key, shown, files } of readRecipeInput(variables, input)) {
    const references = [...new Set([variable.name, variable.id])].filter((reference) => reference.trim());
    const resolved = references.length > 0 && resolveVariable(variable.type, shown.trim(), files, projects);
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
      const entry = input.values[key]?.trim() ?? '';
      return {
        ...names,
        value: displayValues[key] || entry,
        submissionValue: type === 'project' || type === 'location' ? shown.trim() : undefined,
        type: type === 'url' ? 'url' : 'text',
      };
    })
    .filter(({ value }) => value);
}
