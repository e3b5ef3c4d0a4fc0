import { getOnboardingVoiceForLanguage } from '@/i18n/languageCatalogue';
import { createStore } from '@/services/createStore';
import { asAnyText, asOneOf } from '@/services/parse';
import { REAL_SOURCES } from '@/voice/engine/liveEngines';
import {
  createLiveMeters,
  IDLE_LIVE_STATE,
  isCallActive,
  type LiveVoiceEngine,
} from '@/voice/engine/liveVoice';
import { CONNECTION_RESULTS, isOnboardingConnectableApp } from '../data/connectableApps';
import { executeOnboardingTool } from '../data/onboardingApi';
import {
  ONBOARDING_TOOL_DECLARATIONS,
  ONBOARDING_TOOL_NAMES,
  type OnboardingToolName,
} from '../data/onboardingTools';
import { buildIosOnboardingSystemInstruction, type Interviewee } from '../data/systemInstruction';
import type { Connections } from './connections';
import type { OnboardingFlow } from './flow';

type Fields = Record<string, unknown>;

export type OnboardingLiveOptions = Pick<OnboardingFlow, 'inSession'> & {
  connections: Connections;
  onOpenConnectPopup: () => void;
  onGenerateArtifacts: () => void;
  onEndDiscovery: () => void;
};

/** The spoken onboarding: a call in which the model can only use the onboarding's tools. */
export function createOnboardingLive({ inSession, connections, ...listeners }: OnboardingLiveOptions) {
  const call = createStore(IDLE_LIVE_STATE);
  let engine: LiveVoiceEngine | undefined;
  let lastSave: Promise<unknown> | undefined;
  /**
   * The start of the latest call, or null once `disconnect` or `dispose` has ended it. `isWaiting` until the call
   * before it is saved.
   */
  let latestStart: { isWaiting: boolean } | null = null;

  function publish() {
    const state = engine?.snapshot() ?? IDLE_LIVE_STATE;
    // While the new call waits, the engine still has the turns of the last one.
    call.set(
      latestStart?.isWaiting ? { ...state, connectionState: 'connecting', error: null, turns: [] } : state,
    );
  }

  // `reply` is the service's response to the tool, `args` are the model's.
  const toolEffects: Record<OnboardingToolName, (reply: Fields, args: Fields) => void> = {
    // The service stores the profile.
    capture_profile() {},
    suggest_connection({ app, redirectUrl }, { reason }) {
      if (!isOnboardingConnectableApp(app) || typeof redirectUrl !== 'string') return;
      connections.registerConnection({ app, status: 'suggested', redirectUrl, reason: asAnyText(reason) });
      listeners.onOpenConnectPopup();
    },
    mark_connection_result(_, { app, status }) {
      const result = asOneOf(CONNECTION_RESULTS, status);
      if (result && isOnboardingConnectableApp(app)) connections.setStatus(app, result);
    },
    generate_artifacts: ({ status }) => status === 'ok' && listeners.onGenerateArtifacts(),
    end_discovery: ({ status }) => status === 'ok' && listeners.onEndDiscovery(),
  };

  async function handleOnboardingToolCall(languageCode: string, name: string, toolArgs: Fields) {
    const toolName = asOneOf(ONBOARDING_TOOL_NAMES, name);
    if (!toolName) return { status: 'error', message: 'That onboarding tool is not available.' };
    const startOfCall = latestStart;
    const reply = await inSession((sessionId) =>
      executeOnboardingTool({ sessionId, languageCode, toolName, toolArgs }),
    );
    // Once the user has left this call, it must not make a workspace or skip the onboarding ("end_discovery").
    if (latestStart === startOfCall) toolEffects[toolName](reply, toolArgs);
    return reply;
  }

  /** If the call fails, the error is in `call`. */
  async function connect(interviewee: Interviewee) {
    if (isCallActive(call.snapshot())) return;
    const thisStart = { isWaiting: true };
    latestStart = thisStart;
    publish();
    // Waits until the last call is saved, as the engine has its turns until then.
    const [createEngine] = await Promise.all([REAL_SOURCES.loadEngine('gemini'), lastSave]);
    if (latestStart !== thisStart) return;
    if (!engine) {
      engine = createEngine(createLiveMeters());
      engine.subscribe(publish);
    }

    thisStart.isWaiting = false;
    await engine.connect({
      voice: getOnboardingVoiceForLanguage(interviewee.languageCode),
      systemInstruction: buildIosOnboardingSystemInstruction(interviewee),
      thinkingLevel: 'none',
      searchEnabled: false,
      customFunctionDeclarations: ONBOARDING_TOOL_DECLARATIONS,
      suppressRetrievalTools: true,
      suppressBackgroundTaskTools: true,
      onCustomToolCall: (name, args) => handleOnboardingToolCall(interviewee.languageCode, name, args),
    });
    publish();
    if (latestStart === thisStart) engine.triggerGreeting();
  }

  /** Resolves once the conversation is saved, or at once if no call is active. */
  async function disconnect() {
    if (!isCallActive(call.snapshot())) return;
    const wasWaiting = latestStart?.isWaiting;
    latestStart = null;
    connections.stopRefreshing();
    // A call that was still waiting hasn't reached the engine.
    if (!wasWaiting) lastSave = engine?.disconnect({ queueOnFailure: false });
    publish();
    await lastSave;
  }

  return {
    call,
    connect,
    disconnect,
    toggleMic: () => engine?.toggleMic(),
    toggleMute: () => engine?.toggleMute(),
    dispose() {
      latestStart = null;
      engine?.dispose();
      engine = undefined;
      publish();
    },
  };
}
