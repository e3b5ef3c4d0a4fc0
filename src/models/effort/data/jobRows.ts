// The rows of the model setup, in which the user chooses a model for each job, such as images, and the main model
// ("driver"). A chosen model is "pinned". With "Auto", the service chooses one.

import type { ModelSetupCopy } from '@/models/effort/modelSetup.copy';
import { lookUp } from '@/services/parse';
import {
  AUTO,
  type HarnessBenchChoices,
  type MediaCapability,
  setMediaModel,
  setMediaSetting,
  setRoleModel,
  setRoleReasoning,
} from './benchChoices';
import { findMainModel } from './harnessBench';
import type { HarnessBench, ModelOption } from './parseHarnessBench';
import type { PickerOption } from './pickerRows';

export type PickerRequest = {
  title: string;
  options: PickerOption[];
  value: string;
  /** Returns the choices after the user has picked this option. */
  pick: (value: string) => HarnessBenchChoices;
};

/** A row of a job's card, such as "Model: Auto", and the picker that it opens. */
export type JobRow = { label: string; value: string; isAutomatic: boolean; picker: PickerRequest };

export type Setup = {
  choices: HarnessBenchChoices;
  /** What the service would use for exactly these choices. */
  outcome: HarnessBench;
  options: HarnessBench['options'];
  copy: ModelSetupCopy;
};

const USUAL_LEVELS = ['off', 'low', 'medium', 'high'];

/** Returns the name for an id of the service, or the id itself if it is unknown. */
export const nameOf = (names: Record<string, string>, id: string) => lookUp(names, id) ?? id;

/** Returns, for example, "Auto — Balanced". */
const autoLabel = (copy: ModelSetupCopy, resolved?: string | null) =>
  resolved ? copy.autoWith(resolved) : copy.auto;

/** Returns the name of the pinned model, or of the one that replaces it. */
function pinnedModelLabel(
  pinnedModel: string,
  options: ModelOption[],
  resolved?: string | null,
  isOverruled = false,
) {
  if (isOverruled && resolved) return resolved;
  return options.find(({ id }) => id === pinnedModel)?.label ?? resolved ?? pinnedModel;
}

export function mainModelRows({ choices, outcome, options, copy }: Setup): JobRow[] {
  const { model: pinnedModel, reasoning: pinnedLevel } = choices.roles?.driver ?? {};
  const preview = findMainModel(outcome.preview.roles);
  const resolved = preview?.label ?? preview?.model;
  const modelRow: JobRow = {
    label: copy.model,
    // `refused` says why Auto found no model.
    value: pinnedModel
      ? pinnedModelLabel(pinnedModel, options.text, resolved, preview?.overruled)
      : autoLabel(copy, preview?.refused ?? resolved),
    isAutomatic: !pinnedModel,
    picker: {
      title: copy.driver.label,
      options: [
        { value: AUTO, label: autoLabel(copy, resolved) },
        ...options.text.map(({ id, label, provider }) => ({ value: id, label, provider })),
      ],
      value: pinnedModel ?? AUTO,
      pick: (value) => setRoleModel(choices, 'driver', value),
    },
  };

  const thinking = options.text.find(({ id }) => id === (pinnedModel ?? preview?.model))?.thinking;
  if (thinking?.supported === false) return [modelRow];

  const levelName = (level: string) => nameOf(copy.thinkingLevels, level);
  const automatic = autoLabel(copy, preview?.reasoning && levelName(preview.reasoning));
  const levels = (thinking?.levels ?? USUAL_LEVELS).filter((level) => level !== 'off' || !thinking?.alwaysOn);
  const thinkingRow: JobRow = {
    label: copy.thinking,
    value: pinnedLevel ? levelName(pinnedLevel) : automatic,
    isAutomatic: !pinnedLevel,
    picker: {
      title: copy.thinking,
      options: [
        { value: AUTO, label: automatic },
        ...levels.map((value) => ({ value, label: levelName(value) })),
      ],
      value: pinnedLevel ?? AUTO,
      pick: (value) => setRoleReasoning(choices, 'driver', value),
    },
  };
  return [modelRow, thinkingRow];
}

export const findMediaJob = (outcome: HarnessBench, wanted: MediaCapability) =>
  outcome.media.capabilities.find(({ capability }) => capability === wanted);

export const mediaJobTitle = (copy: ModelSetupCopy, capability: MediaCapability) =>
  capability === 'imageEdit' ? copy.imageEditTitle : copy.tabs[capability];

export function mediaRows({ choices, outcome, options, copy }: Setup, capability: MediaCapability): JobRow[] {
  const pinnedModel = choices.media?.[capability];
  const models = options.media[capability];
  const preview = findMediaJob(outcome, capability);
  const resolved = preview?.modelLabel ?? preview?.model;
  const automatic = preview?.refused && !preview.model ? copy.unavailable : autoLabel(copy, resolved);
  const modelRow: JobRow = {
    label: copy.model,
    value: pinnedModel ? pinnedModelLabel(pinnedModel, models, resolved, preview?.overruled) : automatic,
    isAutomatic: !pinnedModel,
    picker: {
      title: mediaJobTitle(copy, capability),
      options: [
        { value: AUTO, label: autoLabel(copy, resolved) },
        ...models.map(({ id, label }) => ({ value: id, label })),
      ],
      value: pinnedModel ?? AUTO,
      pick: (value) => setMediaModel(choices, capability, value),
    },
  };

  const { fields, values } = outcome.settings[capability];
  const settingRows = fields.map((field): JobRow => {
    const current = String(values[field.key] ?? field.default);
    return {
      label: field.label,
      value: field.options.find(({ value }) => value === current)?.label ?? current,
      isAutomatic: false,
      picker: {
        title: field.label,
        options: field.options,
        value: current,
        pick: (value) => setMediaSetting(choices, capability, field.key, value),
      },
    };
  });
  return [modelRow, ...settingRows];
}
