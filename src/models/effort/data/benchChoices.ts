import type { EffortLevel } from '@/models/stores/effortDial';

/** The "driver" is a turn's main model. */
export type BenchRole = 'driver' | 'builder' | 'operator' | 'escalation';

export const MEDIA_CAPABILITIES = ['image', 'imageEdit', 'video', 'music', 'speech'] as const;
export type MediaCapability = (typeof MEDIA_CAPABILITIES)[number];

type RoleChoice = { model?: string; reasoning?: string };

/**
 * The user's choices. For a job (a role or a kind of media) without an entry, the service chooses ("Auto"). Only change
 * this with the functions below, which keep other clients' fields.
 */
export type HarnessBenchChoices = {
  effort?: EffortLevel;
  roles?: Partial<Record<BenchRole, RoleChoice>>;
  media?: Partial<Record<MediaCapability, string>>;
  mediaSettings?: Partial<Record<MediaCapability, Record<string, string | number | boolean>>>;
};

/** The option with which the service chooses a job's model or its thinking level. */
export const AUTO = 'auto';

export const setEffort = (choices: HarnessBenchChoices, effort: EffortLevel): HarnessBenchChoices => ({
  ...choices,
  effort,
});

/** AUTO removes the field, and the entry if that is then empty. */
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
  // Music has no settings.
  if (capability === 'music') return choices;
  const settings = { ...choices.mediaSettings?.[capability], [key]: coerceSettingValue(value) };
  return { ...choices, mediaSettings: { ...choices.mediaSettings, [capability]: settings } };
}

/** "true" → true, "5" → 5. */
export function coerceSettingValue(text: string) {
  if (text === 'true' || text === 'false') return text === 'true';
  return /^\d+$/.test(text) ? Number(text) : text;
}

/** Drops all roles but the main model, as only that can be edited. */
export function startCustomSetup(saved: HarnessBenchChoices): HarnessBenchChoices {
  const driver = saved.roles?.driver;
  return { ...saved, effort: 'custom', roles: driver ? { driver } : {} };
}
