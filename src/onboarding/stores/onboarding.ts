import { router } from 'expo-router';
import { findLanding } from '@/auth/stores/setup';
import { UI_LANGUAGES } from '@/i18n/languageCatalogue';
import { resolveUiLocale } from '@/i18n/locales';
import { haptics } from '@/services/device/system/haptics';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { getCurrentSession } from '@/services/session/session';
import { singleFlight } from '@/services/singleFlight';
import type { UserProfile } from '@/services/user/profile';
import { patch } from '@/services/watchStores';
import { loadOnboardingCopy } from '../copy/onboardingCopy';
import { buildLocalizedTextOpener } from '../copy/openers';
import { waitForClosingLine } from '../data/closingLine';
import {
  newMessage,
  type OnboardingChatMessage,
  readTypedReply,
  spokenTranscript,
  typedTranscript,
} from '../data/conversation';
import { collectWorkspace } from '../data/generatedWorkspace';
import * as api from '../data/onboardingApi';
import { getScreenTexts } from '../data/screenTexts';
import { readStoredReveal, removeStoredReveal, storeReveal } from '../data/storedReveal';
import { createAppConnections } from './appConnections';
import {
  forgetConversation,
  type KeptConversation,
  keepConversation,
  readKeptConversation,
} from './keptConversation';
import { createOnboardingLive } from './onboardingLive';
import {
  createOnboardingState,
  type OnboardingPhase,
  type OnboardingState,
  type UnbuiltConversation,
} from './onboardingState';

export type Onboarding = ReturnType<typeof createOnboarding>;

const log = (line: string, error: unknown) => console.warn(`[Onboarding:iOS] ${line}`, error);

/** One onboarding screen: its phases, and the steps that lead from one to the next. */
export function createOnboarding() {
  const state = createOnboardingState();
  /** Null once the screen has gone. */
  let screen: { setLocale: (language: string) => void } | null = null;
  /** Ends with the phase, or with the screen. */
  let stay = new AbortController();
  let stopKeeping = () => {};

  function celebrate() {
    patch(state, { hasConnectionError: false });
    haptics.success();
  }

  /** The last page is shown again after a restart. */
  function keepConnected(app: string) {
    const { reveal, sessionId, firstName, languageCode } = state.snapshot();
    if (!reveal || !sessionId) return;
    const kept = reveal.connections.map((one) =>
      one.app === app ? { ...one, status: 'connected' as const } : one,
    );
    void storeReveal({ sessionId, firstName, languageCode, reveal: { ...reveal, connections: kept } });
  }

  const { connections, watchReturns } = createAppConnections({
    sessionId: () => state.snapshot().sessionId,
    onConnectionUpdate({ app, status }) {
      if (status !== 'connected') return;
      celebrate();
      keepConnected(app);
    },
  });
  const live = createOnboardingLive({
    connections,
    onOpenConnectPopup: celebrate,
    onGenerateArtifacts: generateAfterClosingLine,
    onEndDiscovery: () => void skipOnboarding(),
  });

  function enter(phase: OnboardingPhase, changes?: Partial<OnboardingState>) {
    stay.abort();
    stay = new AbortController();
    patch(state, { ...changes, phase });
  }

  const failWith = (line: string) => (error: unknown) => {
    log(line, error);
    // The error phase has no control that would turn the microphone off.
    void live.disconnect();
    enter('error');
  };

  /** One run at a time, and a failure leads to the error phase. `signal` ends when the user moves on. */
  const step = <Values extends unknown[]>(
    failure: string,
    run: (signal: AbortSignal, ...values: Values) => Promise<void>,
  ) => singleFlight((...values: Values) => run(stay.signal, ...values).catch(failWith(failure)));

  /** Its texts show as soon as they are there; English stands in for those that can't be fetched. */
  async function chooseLanguage(languageCode: string) {
    const showTexts = () => patch(state, { texts: getScreenTexts(state.snapshot().languageCode) });
    patch(state, { languageCode, texts: getScreenTexts(languageCode) });
    await loadOnboardingCopy(languageCode).then(showTexts, (error) => log('Could not load texts', error));
  }

  async function loadOnboardingState() {
    const { signal } = stay;
    try {
      const [start, stored, kept] = await Promise.all([
        api.fetchOnboardingStart(),
        readStoredReveal(),
        readKeptConversation(),
      ]);
      if (signal.aborted) return;
      if (!stored && !start.isNeeded) {
        void forgetConversation();
        return await leaveOnboarding();
      }
      await chooseLanguage((stored ?? kept)?.languageCode ?? resolveUiLocale(start.language));
      if (signal.aborted) return;
      stopKeeping = keepConversation(state, connections.connectionList);
      if (stored)
        return enter('reveal', {
          firstName: stored.firstName,
          sessionId: stored.sessionId,
          reveal: stored.reveal,
        });
      if (kept) return goOn(kept);
      enter('language', { firstName: start.firstName });
      for (const { code } of UI_LANGUAGES) loadOnboardingCopy(code).catch(() => {});
    } catch (error) {
      if (signal.aborted) return;
      log('Could not load profile:', error);
      await leaveOnboarding();
    }
  }

  /** After a restart of the app. */
  function goOn({ apps, ...conversation }: KeptConversation) {
    const { phase, unbuilt, messages } = conversation;
    connections.connectionList.set(apps);
    enter(phase, conversation);
    if (phase === 'generating' && unbuilt) void buildWorkspace({ ...unbuilt, resumedAt: Date.now() });
    // Its reply was cut off.
    if (phase === 'typing' && messages.at(-1)?.role === 'user') void askForReply();
  }

  function applyOnboardingLanguage(code: string, changedAt?: string | null) {
    const preferred_language = resolveUiLocale(code);
    screen?.setLocale(preferred_language);
    queryClient.setQueryData<UserProfile>(
      queryKeys.profile,
      (cached) => cached && { ...cached, preferred_language, updated_at: changedAt ?? cached.updated_at },
    );
    void queryClient.invalidateQueries({ queryKey: queryKeys.profile });
  }

  async function ensureOnboardingSession() {
    const known = state.snapshot();
    if (known.sessionId) return known.sessionId;
    const { sessionId, firstName } = await api.startOnboardingSession(known.languageCode);
    patch(state, { sessionId, firstName: firstName ?? known.firstName });
    return sessionId;
  }

  const continueFromLanguage = step('Could not continue from language selection', async (signal) => {
    const { language, changedAt } = await api.saveOnboardingLanguage(state.snapshot().languageCode);
    applyOnboardingLanguage(language, changedAt);
    await ensureOnboardingSession();
    if (signal.aborted) return;
    haptics.lightImpact();
    enter('voice');
  });

  async function startVoiceOnboarding() {
    const { sessionId, firstName, languageCode } = state.snapshot();
    const fail = failWith('Could not start voice onboarding');
    haptics.lightImpact();
    if (sessionId) await live.connect({ sessionId, firstName, languageCode }).catch(fail);
    else fail(new Error('Preparing your onboarding session. Please try again.'));
  }

  const startTypedOnboarding = step('Could not start typed onboarding', async (signal) => {
    haptics.lightImpact();
    await live.disconnect();
    await ensureOnboardingSession();
    if (signal.aborted) return;
    const { languageCode, firstName, messages } = state.snapshot();
    const opener = newMessage('assistant', buildLocalizedTextOpener(languageCode, firstName));
    // Whoever was back at the languages goes on where they were.
    enter('typing', { messages: [opener, ...messages.slice(1)] });
  });

  /** A failure leaves the conversation where it is: the reply can be asked for again. */
  const askForReply = singleFlight(async () => {
    const { signal } = stay;
    const { sessionId, firstName, languageCode, messages: asked } = state.snapshot();
    if (!sessionId) return;
    patch(state, { reply: 'awaited' });
    try {
      const request = { sessionId, firstName, languageCode, messages: typedTranscript(asked) };
      const body = await api.sendOnboardingChat(request, signal);
      if (signal.aborted) return;
      const reply = readTypedReply(body, (app, redirectUrl) =>
        connections.registerConnection({ app, status: 'suggested', redirectUrl }),
      );
      if (reply.next === 'skip') return await skipOnboarding();
      const messages = reply.text ? [...asked, newMessage('assistant', reply.text)] : asked;
      patch(state, { messages });
      if (reply.next === 'generate') await generateWorkspace(messages);
    } catch (error) {
      // The user has left the conversation.
      if (signal.aborted) return;
      log('Could not send onboarding message', error);
      patch(state, { reply: 'failed' });
    } finally {
      if (state.snapshot().reply === 'awaited') patch(state, { reply: 'none' });
    }
  });

  async function sendTypedMessage() {
    const { sessionId, draft, messages, reply } = state.snapshot();
    if (!draft.trim() || !sessionId || reply === 'awaited') return;
    patch(state, { draft: '', messages: [...messages, newMessage('user', draft.trim())] });
    await askForReply();
  }

  const buildWorkspace = step(
    'Workspace generation failed',
    async (_signal, unbuilt: UnbuiltConversation) => {
      const sessionId = await ensureOnboardingSession();
      enter('generating', { unbuilt });
      await live.disconnect();

      const { languageCode, firstName } = state.snapshot();
      const { transcript, resumedAt } = unbuilt;
      const made = await api.requestGeneration({ sessionId, languageCode, transcript }, resumedAt);
      applyOnboardingLanguage(made.languageCode ?? languageCode);
      const reveal = await collectWorkspace(made, connections.connectionList.snapshot());
      await storeReveal({ sessionId, firstName, languageCode, reveal });
      enter('reveal', { reveal, unbuilt: null });
      haptics.success();
    },
  );

  async function generateWorkspace(typed?: OnboardingChatMessage[]) {
    // A skip is being saved.
    if (stay.signal.aborted) return;
    // Before the call ends: its save empties the turns.
    const transcript = typed ? typedTranscript(typed) : spokenTranscript(live.call.snapshot().turns);
    await buildWorkspace({ transcript, phase: state.snapshot().phase });
  }

  /** However often the model asks: the first generation ends the phase, and with it every other wait. */
  function generateAfterClosingLine() {
    waitForClosingLine(() => live.call.snapshot().isModelSpeaking, stay.signal).then(
      () => generateWorkspace(),
      () => {},
    );
  }

  async function leaveOnboarding() {
    const session = await getCurrentSession().catch(() => null);
    const landing = session && (await findLanding(session.access_token, { isShownAround: true }));
    if (screen) router.replace(landing ?? '/(tabs)');
  }

  const skipOnboarding = step('Could not skip onboarding', async () => {
    const { languageCode } = state.snapshot();
    // Whatever was under way in this phase leads nowhere now.
    stay.abort();
    await api.recordSkip(languageCode);
    applyOnboardingLanguage(languageCode);
    stopKeeping();
    await Promise.all([removeStoredReveal(), forgetConversation()]);
    await leaveOnboarding();
  });

  return {
    state,
    live,
    connectionList: connections.connectionList,
    chooseLanguage,
    continueFromLanguage,
    startVoiceOnboarding,
    startTypedOnboarding,
    sendTypedMessage,
    generateWorkspace,
    skipOnboarding,

    askForReply,
    write: (draft: string) => patch(state, { draft }),

    backToLanguage() {
      void live.disconnect();
      enter('language');
    },

    /** After a failure. What was said for a workspace is used again. */
    async tryAgain() {
      const { unbuilt } = state.snapshot();
      if (unbuilt) await buildWorkspace(unbuilt);
      else enter('language');
    },

    backToConversation() {
      const { unbuilt } = state.snapshot();
      enter(unbuilt?.phase ?? 'language', { unbuilt: null });
    },

    openWorkspace: singleFlight(() => {
      void removeStoredReveal();
      return leaveOnboarding();
    }),

    async openConnection(app: string) {
      const opening = await connections.openConnection(app);
      if (opening.ok) return;
      log('Could not open connection link', opening.error);
      patch(state, { hasConnectionError: true });
    },

    /** Call it when the screen appears; what it returns, when the screen goes. */
    show(setLocale: (language: string) => void) {
      screen = { setLocale };
      enter('loading');
      const stopWatching = watchReturns();
      void loadOnboardingState();
      return () => {
        screen = null;
        stopKeeping();
        stay.abort();
        stopWatching();
        live.dispose();
      };
    },
  };
}
