// The simulated service's "bench": which model does which part of the work, at each effort level. At the level
// "custom", the user chooses the models.

import { type Fields, readFields, readText, readTexts } from '../core/read';
import { ServiceError } from '../core/ServiceError';

export type ModelAccess = { models: Fields[]; isAllowed: (feature: string) => boolean };

export const EFFORTS = ['savings', 'balanced', 'quality', 'custom'] as const;
export type Effort = (typeof EFFORTS)[number];

/** A model that is listed, but never available. */
const OUT_OF_CAPACITY = 'orrery/meridian-1';

const BALANCED = { model: 'halden/swift-3', reasoning: 'medium' };
const DEFAULT_MODELS: Record<Effort, { model: string; reasoning: string }> = {
  savings: { model: 'orrery/pocket-2', reasoning: 'off' },
  balanced: BALANCED,
  quality: { model: 'halden/summit-3', reasoning: 'high' },
  custom: BALANCED,
};

const field = (key: string, label: string, options: Record<string, string>, fallback: string) => ({
  key,
  label,
  default: fallback,
  options: Object.entries(options).map(([value, name]) => ({ value, label: name })),
});

const shape = (fallback: string) =>
  field('aspectRatio', 'Shape', { '1:1': 'Square', '16:9': 'Landscape', '9:16': 'Portrait' }, fallback);
const quality = field('quality', 'Quality', { low: 'Draft', medium: 'Standard', high: 'Fine' }, 'medium');

const canCreate = (model: Fields, output: string) => readTexts(model.output_modalities).includes(output);
const isText = (model: Fields) => canCreate(model, 'text');

/** The kinds of media that models can create. An organisation can turn off the `feature`. */
const CAPABILITIES = [
  {
    capability: 'image',
    feature: 'image_generation',
    serves: (model: Fields) => canCreate(model, 'image'),
    fields: [shape('1:1'), quality, field('count', 'Pictures', { 1: 'One', 2: 'Two', 4: 'Four' }, '1')],
  },
  {
    capability: 'imageEdit',
    feature: 'image_generation',
    serves: (model: Fields) =>
      canCreate(model, 'image') && readTexts(model.input_modalities).includes('image'),
    fields: [quality],
  },
  {
    capability: 'video',
    feature: 'video_generation',
    serves: (model: Fields) => canCreate(model, 'video'),
    fields: [
      shape('16:9'),
      field('duration', 'Length', { 5: '5 seconds', 10: '10 seconds' }, '5'),
      field('audio', 'Sound', { true: 'On', false: 'Off' }, 'true'),
    ],
  },
  {
    capability: 'music',
    feature: 'music_generation',
    serves: (model: Fields) => !!model.music_generation_provider,
    fields: [],
  },
  {
    capability: 'speech',
    feature: 'voice_mode',
    serves: (model: Fields) => !!model.audio_generation_provider,
    fields: [field('voice', 'Voice', { marin: 'Marin', tove: 'Tove', arjun: 'Arjun' }, 'marin')],
  },
];

/** `overruled` means that the user's choice isn't available. `refused` is the reason if no model is. */
function choose(suitable: Fields[], choice: string, defaultModel?: string) {
  const available = suitable.filter((model) => model.openrouter_id !== OUT_OF_CAPACITY);
  const find = (id?: string) => available.find((model) => model.openrouter_id === id);
  const model = find(choice) ?? find(defaultModel) ?? available[0];
  return {
    model: readText(model?.openrouter_id) || undefined,
    label: model?.name,
    refused: model ? undefined : 'No model is allowed for this',
    overruled: !!choice && !find(choice),
  };
}

export function modelsAtEffort({ models, isAllowed }: ModelAccess, effort: Effort, choices: Fields) {
  const ownChoices = effort === 'custom' ? choices : {};
  // The "driver" is the main model, the "builder" does long work, the "operator" uses connected apps, and "escalation"
  // takes over when a step keeps failing.
  const roles = ['driver', 'builder', 'operator', 'escalation'].map((role) => {
    const defaults = DEFAULT_MODELS[role === 'escalation' ? 'quality' : effort];
    const choice = readText(readFields(readFields(ownChoices.roles)[role]).model);
    return { role, reasoning: defaults.reasoning, ...choose(models.filter(isText), choice, defaults.model) };
  });
  const media = CAPABILITIES.map(({ capability, feature, serves }) => {
    const isOff = !isAllowed(feature);
    const chosenModel = choose(
      isOff ? [] : models.filter(serves),
      readText(readFields(ownChoices.media)[capability]),
    );
    return { capability, ...chosenModel, modelLabel: chosenModel.label, off: isOff };
  });
  return { model: roles[0]?.model, label: roles[0]?.label, roles, media };
}

/** A `draft` contains choices that the user hasn't saved yet. */
export function describeBench(access: ModelAccess, effort: Effort, stored: Fields | null, draft?: Fields) {
  const choices = draft ?? stored ?? {};
  const { roles, media } = modelsAtEffort(access, effort, choices);
  const byCapability = (valueFor: (kind: (typeof CAPABILITIES)[number]) => unknown) =>
    Object.fromEntries(CAPABILITIES.map((kind) => [kind.capability, valueFor(kind)]));
  return {
    effort,
    stored: stored ?? undefined,
    configured: !!stored,
    // Despite the name, these are all models of each level.
    mainModels: Object.fromEntries(
      EFFORTS.map((level) => [level, modelsAtEffort(access, level, stored ?? {})]),
    ),
    // `preview` and `media` are the models at the level `effort`.
    preview: { roles },
    media: { capabilities: media },
    options: {
      text: access.models.filter(isText).map(textOption),
      media: byCapability(({ serves }) => access.models.filter(serves).map(mediaOption)),
    },
    settings: byCapability(({ capability, fields }) => ({
      fields,
      values: readFields(readFields(choices.mediaSettings)[capability]),
    })),
  };
}

const mediaOption = (model: Fields) => ({ id: model.openrouter_id, label: model.name });

function textOption(model: Fields) {
  // Some models always think, and at more levels. Here, these are the ones with a context of exactly a million tokens.
  const isLarge = model.context_length === 1_000_000;
  return {
    ...mediaOption(model),
    provider: model.provider,
    thinking: {
      supported: !!model.supports_reasoning || !!model.supports_web_search,
      ...(isLarge && { levels: ['off', 'minimal', 'low', 'medium', 'high', 'xhigh', 'max'], alwaysOn: true }),
    },
  };
}

export function checkChoices(access: ModelAccess, choices: Fields) {
  if (!EFFORTS.some((effort) => effort === (choices.effort ?? 'balanced'))) {
    throw new ServiceError(400, 'INVALID_FIELD', 'Unknown effort');
  }
  if (choices.effort === 'custom' && modelsAtEffort(access, 'custom', choices).roles[0]?.overruled) {
    throw new ServiceError(422, 'MODEL_UNAVAILABLE', 'The main model is not available');
  }
}
