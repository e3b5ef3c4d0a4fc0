import { EFFORT_LEVELS, type EffortLevel } from '@/models/stores/effortDial';
import { asFlag, asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { type HarnessBenchChoices, MEDIA_CAPABILITIES, type MediaCapability } from './benchChoices';

/** What the service made of one job. */
type Outcome = {
  model: string | null;
  /** Why Auto found no model. */
  refused: string | null;
  /** The pinned model isn't the one in use. */
  overruled: boolean;
};

export type RoleEntry = Outcome & { role: string; label: string | null; reasoning: string | null };
export type MediaEntry = Outcome & { capability: string; modelLabel: string | null; off: boolean };
export type NamedModel = { model: string | null; label: string | null };
export type MainEntry = NamedModel & { roles?: RoleEntry[]; media: (NamedModel & { capability: string })[] };
export type ModelOption = { id: string; label: string };

export type TextModelOption = ModelOption & {
  provider: string | null;
  thinking: { supported: boolean; levels?: string[]; alwaysOn: boolean };
};

export type MediaSettings = {
  fields: { key: string; label: string; default: string; options: { value: string; label: string }[] }[];
  values: Record<string, unknown>;
};

/** The models that do the user's work at one level of effort. */
export type HarnessBench = {
  effort: EffortLevel | null;
  stored: HarnessBenchChoices;
  /** The user has saved choices of their own. */
  configured: boolean;
  mainModels: Record<EffortLevel, MainEntry>;
  preview: { roles: RoleEntry[] };
  media: { capabilities: MediaEntry[] };
  /** What may be pinned. */
  options: { text: TextModelOption[]; media: Record<MediaCapability, ModelOption[]> };
  settings: Record<MediaCapability, MediaSettings>;
};

type Fields = Record<string, unknown>;

export function parseHarnessBench(sent: unknown): HarnessBench {
  const body = asRecord(sent);
  const stored = asRecord(body.stored);
  const options = asRecord(body.options);
  return {
    effort: asOneOf(EFFORT_LEVELS, body.effort),
    // The rest goes back to the service as it came.
    stored: { ...stored, effort: asOneOf(EFFORT_LEVELS, stored.effort) ?? undefined },
    configured: asFlag(body.configured),
    mainModels: readEach(EFFORT_LEVELS, body.mainModels, readMainEntry),
    preview: { roles: asRecords(asRecord(body.preview).roles, readRole) },
    media: { capabilities: asRecords(asRecord(body.media).capabilities, readMedia) },
    options: {
      text: asRecords(options.text, readTextOption),
      media: readEach(MEDIA_CAPABILITIES, options.media, (list) => asRecords(list, readOption)),
    },
    settings: readEach(MEDIA_CAPABILITIES, body.settings, readSettings),
  };
}

// The type can't follow that `fromEntries` sets every key.
const readEach = <Key extends string, Value>(
  keys: readonly Key[],
  sent: unknown,
  read: (value: unknown) => Value,
) => Object.fromEntries(keys.map((key) => [key, read(asRecord(sent)[key])])) as Record<Key, Value>;

const readNamed = ({ model, label }: Fields): NamedModel => ({ model: asText(model), label: asText(label) });

function readMainEntry(sent: unknown): MainEntry {
  const entry = asRecord(sent);
  return {
    ...readNamed(entry),
    roles: Array.isArray(entry.roles) ? asRecords(entry.roles, readRole) : undefined,
    media: asRecords(entry.media, (job) => ({ ...readNamed(job), capability: asText(job.capability) ?? '' })),
  };
}

const readOutcome = (job: Fields): Outcome => ({
  model: asText(job.model),
  refused: asText(job.refused),
  overruled: asFlag(job.overruled),
});

const readRole = (job: Fields): RoleEntry => ({
  ...readOutcome(job),
  role: asText(job.role) ?? '',
  label: asText(job.label),
  reasoning: asText(job.reasoning),
});

const readMedia = (job: Fields): MediaEntry => ({
  ...readOutcome(job),
  capability: asText(job.capability) ?? '',
  modelLabel: asText(job.modelLabel),
  off: asFlag(job.off),
});

function readOption(option: Fields): ModelOption {
  const id = asText(option.id) ?? '';
  return { id, label: asText(option.label) ?? id };
}

function readTextOption(option: Fields): TextModelOption {
  const { supported, levels, alwaysOn } = asRecord(option.thinking);
  return {
    ...readOption(option),
    provider: asText(option.provider),
    thinking: {
      supported: asFlag(supported, true),
      levels: Array.isArray(levels) ? asTexts(levels) : undefined,
      alwaysOn: asFlag(alwaysOn),
    },
  };
}

const readSettings = (sent: unknown): MediaSettings => ({
  fields: asRecords(asRecord(sent).fields, (field) => ({
    key: asText(field.key) ?? '',
    label: asText(field.label) ?? '',
    default: String(field.default ?? ''),
    options: asRecords(field.options, ({ value, label }) => ({
      value: String(value ?? ''),
      label: asText(label) ?? String(value ?? ''),
    })),
  })),
  values: asRecord(asRecord(sent).values),
});
