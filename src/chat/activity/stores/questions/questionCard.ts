import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { showFileLimit } from '@/attachments/data/showFileLimit';
import type { FileToUpload } from '@/attachments/data/uploadAttachment';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { cardFailure, describeFailure } from '@/chat/activity/data/questions/cardFailure';
import { cardMode } from '@/chat/activity/data/questions/cardLayout';
import { acceptPickedFiles, accepts, addFiles, fileLimit } from '@/chat/activity/data/questions/fileAnswers';
import {
  interactionQuestionSignature,
  newDraft,
  type QuestionnaireDraft,
} from '@/chat/activity/data/questions/questionnaireDraft';
import { saveQuestionnaireSettings } from '@/chat/activity/data/questions/renderSettings';
import type { CardAction } from '@/chat/activity/data/questions/submission';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { createStore } from '@/services/createStore';
import { pickDocuments, pickPhotos } from '@/services/device/files/pickers';
import { isRequestCancelled } from '@/services/requests';
import { onUserChange } from '@/services/session/userChange';
import { patch, type Stop, stopAll, watchValue } from '@/services/watchStores';
import type { HarnessQuestion, Questionnaire } from '@/turns/data/turnTypes';
import { readQuestionnaireDraft } from '../questionnaireMemory';
import { type CardState, editDraft } from './cardState';
import { createCardSteps } from './cardSteps';
import { inferFromComposer } from './inferFromComposer';
import { type DraftKeys, forgetDraft, keepDraft } from './keepDraft';
import { type OnAnswer, submitAnswers } from './submitAnswers';

export type CardSubject = DraftKeys & { questions: HarnessQuestion[]; chatId: string | null };

/**
 * Identifies a question card, in which the user answers the assistant's questions. The same request with other
 * questions is another card.
 */
export const cardSubject = (
  { requestId, questions }: Questionnaire,
  chatId: string | null,
  userId = 'anonymous',
): CardSubject => ({
  questions,
  chatId,
  requestId,
  draftKey: `${userId}:${chatId ?? 'new'}:${requestId}:${interactionQuestionSignature(questions)}`,
});

export type QuestionCardControl = ReturnType<typeof createQuestionCard>;

/**
 * The cards on screen, and those whose answers aren't accepted yet: the chat may show these again in another row, with
 * an error if the answers are refused.
 */
const cards = new Map<string, QuestionCardControl>();
onUserChange(() => cards.clear());

export const openQuestionCard = (subject: CardSubject): QuestionCardControl =>
  cards.get(subject.draftKey) ?? createQuestionCard(subject);

/** `errorText` may be empty although nothing was sent, for example because the card's own button was pressed first. */
export async function submitFromComposer(
  subject: CardSubject,
  onAnswer: OnAnswer,
  composer: ChatDraftStore,
  files: FileToUpload[],
): Promise<{ isSent: boolean; errorText: string }> {
  const card = openQuestionCard(subject);
  // The card may not be mounted. So start it here. Then wait until its draft is loaded and no file is being uploaded.
  const stop = card.start();
  const isReady = () => card.state.snapshot().phase === 'answering' || card.state.snapshot().phase === 'sent';
  await new Promise<void>((resolve) => {
    const stopWaiting: Stop = watchValue([card.state], isReady, (isNowReady) => {
      // `watchValue` may call this before `stopWaiting` is set.
      if (isNowReady) setTimeout(() => stopWaiting());
      if (isNowReady) resolve();
    });
  });
  // The card's own button was pressed meanwhile. What the composer contains isn't sent with it.
  const isAlreadySent = card.state.snapshot().phase === 'sent';
  if (!isAlreadySent) await card.submit(onAnswer, composer, undefined, files);
  stop();
  if (isAlreadySent) return { isSent: false, errorText: '' };
  const { phase, errorText } = card.state.snapshot();
  return { isSent: phase === 'sent', errorText };
}

function createQuestionCard(subject: CardSubject) {
  const { questions, chatId, draftKey, requestId } = subject;
  const state = createStore<CardState>({
    draft: readQuestionnaireDraft(draftKey) ?? newDraft(questions),
    phase: 'loading',
    errorText: '',
    showAdvanced: false,
    inferring: false,
    inferred: {},
    settings: 'unsaved',
  });
  let upload: AbortController | undefined;
  let mountCount = 0;
  /** Whether answers were sent but not accepted. Stays true after a failure, so that the error isn't lost. */
  let awaitsResult = false;

  const steps = createCardSteps(state, questions);
  const { layout } = steps;
  const draft = () => state.snapshot().draft;
  const edit = (changes: Partial<QuestionnaireDraft>) => editDraft(state, changes);

  function setFiles({ id }: HarnessQuestion, chosen: MessageAttachment[]) {
    const { files, answers } = draft();
    const names = chosen.map(({ name }) => name).join(', ');
    edit({ files: { ...files, [id]: chosen }, answers: { ...answers, [id]: names } });
  }

  /** Runs one send or upload at a time. */
  async function whileBusy(work: () => Promise<void>, fallback: Parameters<typeof describeFailure>[1]) {
    if (state.snapshot().phase !== 'answering') return;
    steps.cancelAutoAdvance();
    patch(state, { phase: 'busy', errorText: '' });
    try {
      await work();
    } catch (error) {
      if (!isRequestCancelled(error)) patch(state, { errorText: describeFailure(error, fallback) });
    }
    if (state.snapshot().phase === 'busy') patch(state, { phase: 'answering' });
  }

  const card = {
    state,
    questions,
    edit,
    setFiles,
    goToStep: steps.goToStep,
    editAnswer: steps.editAnswer,
    pick: steps.pick,
    toggleAdvanced: steps.toggleAdvanced,

    /** Call this when the card is shown, and the returned function when it disappears. */
    start(composer?: ChatDraftStore): Stop {
      mountCount += 1;
      cards.set(draftKey, card);
      return stopAll([
        // The composer's text may already contain some of the answers.
        ...(composer && chatId && cardMode(questions) === 'questionnaire'
          ? [inferFromComposer(state, { chatId, questions, composer })]
          : []),
        keepDraft(state, subject),
        steps.cancelAutoAdvance,
        () => {
          mountCount -= 1;
          if (mountCount > 0) return;
          upload?.abort();
          if (!awaitsResult) cards.delete(draftKey);
        },
      ]);
    },

    /** Dictated words may arrive when the card already shows the next question. */
    setOwnAnswer: ({ id }: HarnessQuestion, text: string) =>
      edit({ other: { ...draft().other, [id]: text } }),

    pickFiles: (question: HarnessQuestion, arePhotos: boolean) =>
      whileBusy(async () => {
        upload = new AbortController();
        const { signal } = upload;
        const picked = await openPicker(question, arePhotos);
        if (picked === 'refused' || picked.length === 0 || signal.aborted) return;
        const accepted = acceptPickedFiles(questions, question, draft(), { picked, arePhotos });
        const uploaded = await uploadAttachments(accepted, chatId ?? undefined, undefined, signal);
        if (!uploaded.every((file) => accepts(question, file)))
          throw cardFailure('Choose a file of the requested type.');
        const files = addFiles(questions, question, draft(), uploaded);
        setFiles(question, files);
        if (accepted.length < picked.length) showFileLimit(files.length);
      }, 'Upload failed'),

    async saveSettings() {
      const { applicable, answersView } = layout();
      const { answers } = draft();
      patch(state, { settings: 'saving', errorText: '' });
      try {
        await saveQuestionnaireSettings(applicable, answersView);
        patch(state, { settings: draft().answers === answers ? 'saved' : 'unsaved' });
      } catch (error) {
        patch(state, {
          settings: 'unsaved',
          errorText: describeFailure(error, 'Could not save preferences.'),
        });
      }
    },

    async submit(
      onAnswer: OnAnswer,
      composer: ChatDraftStore,
      action?: CardAction,
      files: FileToUpload[] = [],
    ) {
      if (!requestId) return;
      const applicable = () => layout().applicable;
      const sendAnswers: OnAnswer = (...answer) => {
        awaitsResult = true;
        cards.set(draftKey, card);
        return onAnswer(...answer);
      };
      await whileBusy(async () => {
        const answeredCard = { chatId, draft, applicable, editAnswer: steps.editAnswer };
        if (!(await submitAnswers(answeredCard, { onAnswer: sendAnswers, composer, files, action }))) return;
        awaitsResult = false;
        cards.delete(draftKey);
        patch(state, { phase: 'sent' });
        forgetDraft(subject);
      }, 'Your answer could not be sent. Please try again.');
    },
  };
  return card;
}

const openPicker = (question: HarnessQuestion, arePhotos: boolean) =>
  arePhotos
    ? pickPhotos({ limit: fileLimit(question), asksPermission: false })
    : pickDocuments({
        multiple: question.multiple,
        types: [question.accept === 'image' ? 'image/*' : '*/*'],
      });
