import { EFFORT_LEVELS } from '@/models/stores/effortDial';
import { asFlag, asOneOf, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { type HarnessBenchChoices, MEDIA_CAPABILITIES } from './benchChoices';

export type RoleEntry = ReturnType<typeof readRole>;
export type NamedModel = ReturnType<typeof readNamed>;
export type ModelOption = ReturnType<typeof readOption>;

/**
 * The "bench" of the harness (the part of the service that writes replies): which model does which part of a turn, at
 * each effort level.
 */
export type HarnessBench = ReturnType<typeof parseHarnessBench>;

type Fields = Record<string, unknown>;

export function parseHarnessBench(sent: unknown) {
  const body = asRecord(sent);
  const choices = asRecord(body.stored);
  // Other fields go back to the service unchanged.
  const stored: HarnessBenchChoices = {
    ...choices,
    effort: asOneOf(EFFORT_LEVELS, choices.effort) ?? undefined,
  };
  const options = asRecord(body.options);
  return {
    effort: asOneOf(EFFORT_LEVELS, body.effort),
    stored,
    /** Whether the user has saved their own choices. */
    configured: asFlag(body.configured),
    mainModels: readEach(EFFORT_LEVELS, body.mainModels, readMainEntry),
    // `preview` and `media` are the models at the level `effort`, with the stored choices or the unsaved ones in the
    // request.
    preview: { roles: asRecords(asRecord(body.preview).roles, readRole) },
    media: { capabilities: asRecords(asRecord(body.media).capabilities, readMedia) },
    /** The models that the user can pin. */
    options: {
      text: asRecords(options.text, readTextOption),
      media: readEach(MEDIA_CAPABILITIES, options.media, (list) => asRecords(list, readOption)),
    },
    /** Of the media models, such as an aspect ratio. */
    settings: readEach(MEDIA_CAPABILITIES, body.settings, readSettings),
  };
}

// TypeScript can't see that `fromEntries` sets every key.
const readEach = <Key extends string, Value>(
  keys: readonly Key[],
  sent: unknown,
  read: (value: unknown) => Value,
) => Object.fromEntries(keys.map((key) => [key, read(asRecord(sent)[key])])) as Record<Key, Value>;

const readNamed = ({ model, label }: Fields) => ({ model: asText(model), label: asText(label) });

function readMainEntry(sent: unknown) {
  const entry = asRecord(sent);
  return {
    ...readNamed(entry),
    roles: Array.isArray(entry.roles) ? asRecords(entry.roles, readRole) : undefined,
    media: asRecords(entry.media, (job) => ({ ...readNamed(job), capability: asText(job.capability) ?? '' })),
  };
}

const readOutcome = (job: Fields) => ({
  model: asText(job.model),
  /** Why Auto found no model. */
  refused: asText(job.refused),
  /** Whether the pinned model isn't used. */
  overruled: asFlag(job.overruled),
});

const readRole = (job: Fields) => ({
  ...readOutcome(job),
  role: asText(job.role) ?? '',
  label: asText(job.label),
  reasoning: asText(job.reasoning),
});

const readMedia = (job: Fields) => ({
  ...readOutcome(job),
  capability: asText(job.capability) ?? '',
  modelLabel: asText(job.modelLabel),
  /** Whether the service doesn't offer this job at all. */
  off: asFlag(job.off),
});

function readOption(option: Fields) {
  const id = asText(option.id) ?? '';
  return { id, label: asText(option.label) ?? id };
}

function readTextOption(option: Fields) {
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

const readSettings = (sent: unknown) => ({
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
