import type { EffortLevel } from '@/models/stores/effortDial';

export type BenchRole = 'driver' | 'builder' | 'operator' | 'escalation';

export const MEDIA_CAPABILITIES = ['image', 'imageEdit', 'video', 'music', 'speech'] as const;
export type MediaCapability = (typeof MEDIA_CAPABILITIES)[number];

type RoleChoice = { model?: string; reasoning?: string };

/**
 * What the user pinned; a job without an entry is on Auto. Other clients keep fields of their own in this
 * record, so it is only ever changed by the functions below, which carry them along.
 */
export type HarnessBenchChoices = {
  effort?: EffortLevel;
  roles?: Partial<Record<BenchRole, RoleChoice>>;
  media?: Partial<Record<MediaCapability, string>>;
  mediaSettings?: Partial<Record<MediaCapability, Record<string, string | number | boolean>>>;
};

/** The option that pins nothing. */
export const AUTO = 'auto';

export const setEffort = (choices: HarnessBenchChoices, effort: EffortLevel): HarnessBenchChoices => ({
  ...choices,
  effort,
});

const setRoleField =
  (field: keyof RoleChoice, other: keyof RoleChoice) =>
  (choices: HarnessBenchChoices, role: BenchRole, value: string): HarnessBenchChoices => {
    const { [role]: entry, ...roles } = choices.roles ?? {};
    if (value !== AUTO) return { ...choices, roles: { ...roles, [role]: { ...entry, [field]: value } } };
    return { ...choices, roles: entry?.[other] ? { ...roles, [role]: { [other]: entry[other] } } : roles };
  };

export const setRoleModel = setRoleField('model', 'reasoning');
export const setRoleReasoning = setRoleField('reasoning', 'model');

export function setMediaModel(
  choices: HarnessBenchChoices,
  capability: MediaCapability,
  model: string,
): HarnessBenchChoices {
  const { [capability]: _, ...media } = choices.media ?? {};
  return { ...choices, media: model === AUTO ? media : { ...media, [capability]: model } };
}

export function setMediaSetting(
  choices: HarnessBenchChoices,
  capability: MediaCapability,
  key: string,
  value: string,
): HarnessBenchChoices {
  // Music is steered by its prompt alone.
  if (capability === 'music') return choices;
  const settings = { ...choices.mediaSettings?.[capability], [key]: coerceSettingValue(value) };
  return { ...choices, mediaSettings: { ...choices.mediaSettings, [capability]: settings } };
}

/** Options are texts, the service wants switches and counts as what they are. */
export function coerceSettingValue(text: string) {
  if (text === 'true' || text === 'false') return text === 'true';
  return /^\d+$/.test(text) ? Number(text) : text;
}

/** Where editing the Custom setup begins. Only the main model can be edited here, so only its pin is kept. */
export function startCustomSetup(saved: HarnessBenchChoices): HarnessBenchChoices {
  const driver = saved.roles?.driver;
  return { ...saved, effort: 'custom', roles: driver ? { driver } : {} };
}
