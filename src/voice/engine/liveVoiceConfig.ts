/*
 * Reads the user's live voice configuration from the service, and saves the choice of engine
 * there. An answer passes through `normalizeLiveVoiceConfig` before callers see it, so an unknown
 * engine or voice has become a default by then. `canUseGptLive` then decides from the result
 * whether GPT-Live may be offered.
 */
import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { asFlag, asOneOf, asRecord, parseJson } from '@/services/parse';
import { apiPath } from '@/services/requests';
import type { LiveVoiceProvider } from './liveVoice';

export const GPT_LIVE_VOICES = [
  'marin',
  'quartz',
  'ripple',
  'vesper',
  'willow',
  'stone',
  'gleam',
  'meridian',
  'bossa',
  'tempo',
  'beacon',
  'delta',
  'cinder',
] as const;

type WebLiveVoiceControls = { provider: LiveVoiceProvider; voice: (typeof GPT_LIVE_VOICES)[number] };

export type LiveVoiceConfig = ReturnType<typeof normalizeLiveVoiceConfig>;

const DEFAULT_WEB_LIVE_VOICE_CONTROLS: WebLiveVoiceControls = { provider: 'gemini', voice: 'marin' };

const normalizeLiveVoiceProvider = (value: unknown): LiveVoiceProvider =>
  value === 'gpt-live' ? value : 'gemini';

/**
 * The controls may also come as JSON text, which is parsed and passed through here again. An
 * unknown voice becomes `marin`, and any provider other than `gpt-live` becomes `gemini`.
 */
function normalizeWebLiveVoiceControls(raw: unknown): WebLiveVoiceControls {
  if (typeof raw === 'string') return normalizeWebLiveVoiceControls(parseJson(raw));
  const { provider, voice } = asRecord(raw);
  return {
    provider: normalizeLiveVoiceProvider(provider),
    voice: asOneOf(GPT_LIVE_VOICES, voice) ?? DEFAULT_WEB_LIVE_VOICE_CONTROLS.voice,
  };
}

/**
 * A choice of GPT-Live counts only for an eligible user: without `eligible`, a `preference` of
 * `gpt-live` is read as `gemini`. Being unavailable doesn't change the preference, so check
 * `canUseGptLive` too.
 */
export function normalizeLiveVoiceConfig(raw: unknown) {
  const config = asRecord(raw);
  const eligible = asFlag(config.eligible);
  return {
    controls: normalizeWebLiveVoiceControls(config.controls),
    /** Whether the service offers GPT-Live to this user. */
    eligible,
    /** Whether GPT-Live can be used now. */
    available: asFlag(config.available),
    /** The engine that the user has chosen. */
    preference: eligible ? normalizeLiveVoiceProvider(config.preference) : 'gemini',
  };
}

/**
 * Without a configuration, the answer is no.
 */
export const canUseGptLive = (config: LiveVoiceConfig | null | undefined) =>
  Boolean(config?.eligible && config.available);

/** A call waits at most this long, and then starts without the configuration. */
const CONFIG_DEADLINE_MS = 8000;

export const fetchLiveVoiceConfig = () =>
  callApi(apiPath`live-voice/config`, {
    deadlineMs: CONFIG_DEADLINE_MS,
    toError: () => new Error('Could not load voice preferences'),
    parse: normalizeLiveVoiceConfig,
  });

export const setLiveVoiceProvider = (provider: LiveVoiceProvider) =>
  makeSure(() =>
    callApi(apiPath`live-voice/config`, {
      method: 'PATCH',
      body: { provider },
      fallbackMessage: 'Could not save voice preference',
      // The answer's content isn't read: the result is the provider that was sent.
      parse: () => provider,
    }),
  );
