/*
 * Turns the untyped body of the start-up response into the payload that the app keeps in its
 * cache. The parser for the whole body hands models and the organisation to smaller parsers, which
 * check field by field and put defaults where a value is missing. The exported types are inferred
 * from these parsers, so a changed field or default changes the types with it. A few values are
 * passed on as they came, and their users have to parse them.
 */
import { asFlag, asNumber, asOneOf, asRecord, asRecords, asText, asTexts, isRecord } from '../parse';

/**
 * The parser doesn't set the added field, so it is optional.
 */
export type ModelInfo = ReturnType<typeof parseModelInfo> & {
  /** Added by `selectModelsFromInit`. */
  is_recent?: boolean;
};

/**
 * Taken from the parser and not from the payload, where the organisation may be undefined.
 */
export type Enterprise = ReturnType<typeof parseEnterprise>;
export type EnterprisePolicy = Enterprise['policies'][number];

/**
 * Changing a fallback here can change whether readers must expect a missing value: `email` has
 * one, `default_model_id` doesn't.
 */
export type UserInitPayload = ReturnType<typeof parseUserInitPayload>;

/**
 * Expects a record, which `requestUserInit` checks first. It uses parsers that are constants
 * declared further down, so it can't be called while this module is still loading.
 */
export function parseUserInitPayload(body: Record<string, unknown>) {
  const profile = asRecord(body.profile);
  return {
    profile: {
      email: asText(profile.email) ?? '',
      is_admin: asFlag(profile.is_admin),
      default_model_id: asText(profile.default_model_id),
      default_chat_mode: asText(profile.default_chat_mode),
      gemini_live_voice: asText(profile.gemini_live_voice),
      /** Parsed by `normalizeAIModePreferences`. */
      ai_mode_preferences: profile.ai_mode_preferences,
      /** The appearance is parsed by `validAppearance`. */
      color_theme: profile.color_theme,
      appearance_mode: profile.appearance_mode,
      font_style: profile.font_style,
      font_size: profile.font_size,
    },
    models: asRecords(body.models, parseModelInfo),
    /** Undefined for a user without an organisation. */
    enterprise: isRecord(body.enterprise) ? parseEnterprise(body.enterprise) : undefined,
    /** Parsed by `normalizeChatModeRouting`. */
    chat_mode_routing: body.chat_mode_routing,
  };
}

/**
 * `enabled` is true unless the service says otherwise, so a rule with the value `{}` forbids
 * nothing. Both fields of `policy_value` are filled for each rule, whatever its type, so readers
 * must look at `policy_type` first.
 */
const parseEnterprise = (enterprise: Record<string, unknown>) => ({
  id: asText(enterprise.id) ?? '',
  name: asText(enterprise.name) ?? '',
  teams: asRecords(enterprise.teams, (team) => ({
    id: asText(team.id) ?? '',
    name: asText(team.name) ?? '',
  })),
  restrict_public_sharing: asFlag(enterprise.restrict_public_sharing),
  policies: asRecords(enterprise.policies, (policy) => ({
    policy_type: asText(policy.policy_type) ?? '',
    policy_key: asText(policy.policy_key) ?? '',
    /** Rules about models use `models`, rules about features use `enabled`. */
    policy_value: {
      models: asTexts(asRecord(policy.policy_value).models),
      enabled: asFlag(asRecord(policy.policy_value).enabled, true),
    },
  })),
});

/**
 * The raw model is spread first: checked fields replace its values, and fields not listed here
 * pass through unchecked. A model that is sent without flags is active and selectable, as these
 * two default to true, and without a price it costs 0 credits per message. Other numbers, such as
 * `context_length`, have no fallback, so readers must handle a missing one.
 */
const parseModelInfo = (model: Record<string, unknown>) => ({
  ...model,
  id: asText(model.id) ?? '',
  /** The id that chats, recipes and profiles use for the model. */
  openrouter_id: asText(model.openrouter_id) ?? '',
  gateway_model_id: asText(model.gateway_model_id),
  name: asText(model.name) ?? '',
  provider: asText(model.provider) ?? '',
  description: asText(model.description),
  sort_order: asNumber(model.sort_order),
  is_active: asFlag(model.is_active, true),
  is_selectable: asFlag(model.is_selectable, true),
  admin_only: asFlag(model.admin_only),
  is_free: asFlag(model.is_free),
  is_favorite: asFlag(model.is_favorite),
  last_used_at: asText(model.last_used_at),
  supports_vision: asFlag(model.supports_vision),
  supports_reasoning: asFlag(model.supports_reasoning),
  supports_function_calling: asFlag(model.supports_function_calling),
  supports_web_search: asFlag(model.supports_web_search),
  supports_image_generation: asFlag(model.supports_image_generation),
  supports_video_generation: asFlag(model.supports_video_generation),
  supports_audio_output: asFlag(model.supports_audio_output),
  fal_model_id: asText(model.fal_model_id),
  fal_video_model_id: asText(model.fal_video_model_id),
  fal_image_model_id: asText(model.fal_image_model_id),
  image_generation_provider: asText(model.image_generation_provider),
  audio_generation_provider: asText(model.audio_generation_provider),
  music_generation_provider: asText(model.music_generation_provider),
  context_length: asNumber(model.context_length),
  max_completion_tokens: asNumber(model.max_completion_tokens),
  input_modalities: asTexts(model.input_modalities),
  output_modalities: asTexts(model.output_modalities),
  video_max_duration_seconds: asNumber(model.video_max_duration_seconds),
  video_resolutions: asTexts(model.video_resolutions),
  /** Null if the service doesn't say. */
  video_supports_audio: asOneOf([true, false], model.video_supports_audio),
  image_supported_aspect_ratios: asTexts(model.image_supported_aspect_ratios),
  music_max_duration_seconds: asNumber(model.music_max_duration_seconds),
  credits_per_message: asNumber(model.credits_per_message) ?? 0,
});
