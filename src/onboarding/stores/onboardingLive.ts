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
import type { Stage } from './stage';

type Fields = Record<string, unknown>;

export type OnboardingLiveOptions = Pick<Stage, 'inSession'> & {
  connections: Connections;
  onOpenConnectPopup: () => void;
  onGenerateArtifacts: () => void;
  onEndDiscovery: () => void;
};

/** The spoken conversation: a call whose only tools are the onboarding's. Its engine is made for the first call. */
export function createOnboardingLive({ inSession, connections, ...listeners }: OnboardingLiveOptions) {
  const call = createStore(IDLE_LIVE_STATE);
  let engine: LiveVoiceEngine | undefined;
  let lastSave: Promise<unknown> | undefined;
  /** The latest start, until the call is ended here. */
  let start: { isWaiting: boolean } | null = null;

  function publish() {
    const state = engine?.snapshot() ?? IDLE_LIVE_STATE;
    // The turns are still those of the last call.
    call.set(start?.isWaiting ? { ...state, connectionState: 'connecting', error: null, turns: [] } : state);
  }

  const effects: Record<OnboardingToolName, (reply: Fields, args: Fields) => void> = {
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
    const caller = start;
    const reply = await inSession((sessionId) =>
      executeOnboardingTool({ sessionId, languageCode, toolName, toolArgs }),
    );
    // A call that the user has left must neither build a workspace nor skip it.
    if (start === caller) effects[toolName](reply, toolArgs);
    return reply;
  }

  /** The model speaks first. A call that can't be made shows in `call`; only missing code fails this. */
  async function connect(interviewee: Interviewee) {
    if (isCallActive(call.snapshot())) return;
    const mine = { isWaiting: true };
    start = mine;
    publish();
    // The last call's save ends by emptying the turns, which would be the new call's by then.
    const [createEngine] = await Promise.all([REAL_SOURCES.loadEngine('gemini'), lastSave]);
    if (start !== mine) return;
    if (!engine) {
      engine = createEngine(createLiveMeters());
      engine.subscribe(publish);
    }

    mine.isWaiting = false;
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
    if (start === mine) engine.triggerGreeting();
  }

  /** Ends when the conversation is saved. Without a call it does nothing. */
  async function disconnect() {
    if (!isCallActive(call.snapshot())) return;
    const wasWaiting = start?.isWaiting;
    start = null;
    connections.stopRefreshing();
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
      start = null;
      engine?.dispose();
      engine = undefined;
      publish();
    },
  };
}
