/*
 * Builds what a call needs to connect: the request for a token, the first message on the socket,
 * and the socket's address. The service's answer to the request is the `LiveSession` that the
 * other two take, so the request has to come first. Options of the call take precedence over the
 * user's settings, and in the first message, a voice or instruction from the session takes
 * precedence over both.
 */
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { projectIdsOf } from '@/voice/engine/liveConversation';
import {
  buildLiveVoiceLanguageFallback,
  instructionHasLivePersona,
  joinBlocks,
} from '@/voice/engine/liveInstructions';
import type { LiveConnectOptions, LiveFunctionDeclaration } from '@/voice/engine/liveVoice';
import { withVoiceHarnessInstruction } from '@/voice/tasks/voiceTaskInstructions';
import { VOICE_HARNESS_DECLARATIONS } from '@/voice/tasks/voiceTaskTools';
import type { Call, Gemini } from './gemini';
import { buildGeminiLiveSetup } from './messages/clientMessages';
import type { LiveSession, LiveTokenRequest } from './session/liveSessionApi';
import { buildLiveRetrievalFunctionDeclarations, buildLiveToolInstruction } from './tools/retrievalTools';

/**
 * Applied in the request and in the first message alike, under the same option that removes the
 * task tools, so the instruction doesn't speak of tools that aren't declared.
 */
const withTaskInstruction = (instruction: string, { suppressBackgroundTaskTools }: LiveConnectOptions) =>
  suppressBackgroundTaskTools ? instruction : withVoiceHarnessInstruction(instruction);

/**
 * Both the request and the first message use this list, so the service and Gemini are told of the
 * same app tools.
 */
const appToolDeclarations = (options: LiveConnectOptions): LiveFunctionDeclaration[] => [
  ...(options.suppressBackgroundTaskTools ? [] : VOICE_HARNESS_DECLARATIONS),
  ...(options.customFunctionDeclarations ?? []),
];

/** The service answers this request with the address and the token for Gemini. */
export function buildTokenRequest(gemini: Gemini, { options, conversation }: Call): LiveTokenRequest {
  const { state, voiceSource, world } = gemini;
  const { settings } = state.snapshot();
  const instruction = joinBlocks(
    options.systemInstruction ?? settings.systemInstruction,
    buildLiveVoiceLanguageFallback(world.locale.snapshot()),
  );
  // `settings.voice` counts if the user has chosen it, or if it came with a persona. Otherwise, the service chooses.
  const hasChosenVoice = voiceSource.isChosenByUser || instructionHasLivePersona(instruction);
  // `??` lets an option of false win: `searchEnabled: false` in the options turns search off even
  // if the settings have it on. `||` does the opposite for `suppressRetrievalTools`, where false
  // is left out like a missing value.
  return {
    chatId: conversation.chatId ?? undefined,
    voice: options.voice ?? (hasChosenVoice ? settings.voice : undefined),
    systemInstruction: withTaskInstruction(instruction, options),
    thinkingLevel: options.thinkingLevel ?? settings.thinkingLevel,
    projectIds: undefinedIfEmpty(projectIdsOf(conversation)),
    selectedMeetings: undefinedIfEmpty(conversation.selectedMeetings),
    selectedMeetingPeople: undefinedIfEmpty(conversation.selectedMeetingPeople),
    timezone: world.timezone(),
    searchEnabled: options.searchEnabled ?? settings.searchEnabled,
    suppressRetrievalTools: options.suppressRetrievalTools || undefined,
    attachments: undefinedIfEmpty(settings.attachments),
    customFunctionDeclarations: undefinedIfEmpty(appToolDeclarations(options)),
  };
}

/** The first message to Gemini. The voice and instruction that the service has returned take precedence. */
export function buildSetup(
  { state, world }: Gemini,
  { options, resumptionHandle }: Call,
  session: LiveSession,
) {
  // Read again here, so a setting that changed since the token request counts, unless the session
  // or the options override it.
  const { settings } = state.snapshot();
  // Suppressing wins over whatever the service offers. The tool instruction and the declarations
  // below both come from these flags and must stay in step.
  const retrieval = options.suppressRetrievalTools
    ? { searchContexts: false, searchMeetings: false }
    : session.toolCapabilities;
  // `contextInstruction` replaces the app's own instruction and isn't joined to it. The task, tool
  // and language texts are therefore added here, whichever instruction is used.
  return buildGeminiLiveSetup({
    wsUrl: session.wsUrl,
    voice: session.voice ?? options.voice ?? settings.voice,
    instruction: joinBlocks(
      withTaskInstruction(
        session.contextInstruction ?? options.systemInstruction ?? settings.systemInstruction,
        options,
      ),
      buildLiveToolInstruction(retrieval, { now: world.clock.now(), timezone: world.timezone() }),
      buildLiveVoiceLanguageFallback(world.locale.snapshot()),
    ),
    searchEnabled: options.searchEnabled ?? settings.searchEnabled,
    declarations: [...buildLiveRetrievalFunctionDeclarations(retrieval), ...appToolDeclarations(options)],
    resumptionHandle,
  });
}

/** The two versions of the API expect the token under different names. */
export const socketAddress = ({ wsUrl, token }: LiveSession) =>
  `${wsUrl}?${wsUrl.includes('v1beta') ? 'key' : 'access_token'}=${encodeURIComponent(token)}`;
