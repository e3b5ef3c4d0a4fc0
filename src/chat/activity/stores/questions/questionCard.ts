import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { tellFileLimit } from '@/attachments/data/tellFileLimit';
import type { FileToUpload } from '@/attachments/data/uploadAttachment';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { describeFailure } from '@/chat/activity/data/questions/cardFailure';
import { cardMode } from '@/chat/activity/data/questions/cardLayout';
import { addFiles, fileLimit, takePickedFiles } from '@/chat/activity/data/questions/fileAnswers';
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

/** What a card is opened for: other questions under the same request make another one. */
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
 * The cards on show, and those whose answers went out and weren't accepted yet. Answers that start a turn
 * move their card under another reply, and a refusal moves it back: it has to be the same card, or nobody
 * would see why.
 */
const cards = new Map<string, QuestionCardControl>();
onUserChange(() => cards.clear());

export const openQuestionCard = (subject: CardSubject): QuestionCardControl =>
  cards.get(subject.draftKey) ?? createQuestionCard(subject);

/** The composer's send button answers as the card's own does. A send that was cancelled has no error text. */
export async function submitFromComposer(
  subject: CardSubject,
  onAnswer: OnAnswer,
  composer: ChatDraftStore,
  files: FileToUpload[],
): Promise<{ isSent: boolean; errorText: string }> {
  const card = openQuestionCard(subject);
  // Its row may not be drawn.
  const stop = card.start();
  const isFree = () => card.state.snapshot().phase === 'answering' || card.state.snapshot().phase === 'sent';
  await new Promise<void>((resolve) => {
    const stopWaiting: Stop = watchValue([card.state], isFree, (isNowFree) => {
      if (isNowFree) setTimeout(() => stopWaiting());
      if (isNowFree) resolve();
    });
  });
  await card.submit(onAnswer, composer, undefined, files);
  stop();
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
  let shows = 0;
  /** Its answers went out, and weren't accepted yet. */
  let isUnsettled = false;

  const steps = createCardSteps(state, questions);
  const { layout } = steps;
  const draft = () => state.snapshot().draft;
  const edit = (changes: Partial<QuestionnaireDraft>) => editDraft(state, changes);

  function setFiles({ id }: HarnessQuestion, chosen: MessageAttachment[]) {
    const { files, answers } = draft();
    const names = chosen.map(({ name }) => name).join(', ');
    edit({ files: { ...files, [id]: chosen }, answers: { ...answers, [id]: names } });
  }

  /** One send or upload at a time. What is cancelled says nothing. */
  async function whileBusy(work: () => Promise<void>, otherwise: Parameters<typeof describeFailure>[1]) {
    if (state.snapshot().phase !== 'answering') return;
    steps.stay();
    patch(state, { phase: 'busy', errorText: '' });
    try {
      await work();
    } catch (error) {
      if (!isRequestCancelled(error)) patch(state, { errorText: describeFailure(error, otherwise) });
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

    /** For as long as the card is on show. */
    start(composer?: ChatDraftStore): Stop {
      shows += 1;
      cards.set(draftKey, card);
      return stopAll([
        ...(composer && chatId && cardMode(questions) === 'questionnaire'
          ? [inferFromComposer(state, { chatId, questions, composer })]
          : []),
        keepDraft(state, subject),
        steps.stay,
        () => {
          shows -= 1;
          if (shows > 0) return;
          upload?.abort();
          if (!isUnsettled) cards.delete(draftKey);
        },
      ]);
    },

    /** Dictated words may come when the question has left the screen. */
    writeOwn: ({ id }: HarnessQuestion, text: string) => edit({ other: { ...draft().other, [id]: text } }),

    pickFiles: (question: HarnessQuestion, arePhotos: boolean) =>
      whileBusy(async () => {
        upload = new AbortController();
        const { signal } = upload;
        const picked = await openPicker(question, arePhotos);
        if (picked === 'refused' || picked.length === 0 || signal.aborted) return;
        const taken = takePickedFiles(questions, question, draft(), { picked, arePhotos });
        const uploaded = await uploadAttachments(taken, chatId ?? undefined, undefined, signal);
        const files = addFiles(questions, question, draft(), uploaded);
        setFiles(question, files);
        if (taken.length < picked.length) tellFileLimit(files.length);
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
      const sendOut: OnAnswer = (...answer) => {
        isUnsettled = true;
        cards.set(draftKey, card);
        return onAnswer(...answer);
      };
      await whileBusy(async () => {
        const answered = { chatId, draft, applicable, editAnswer: steps.editAnswer };
        if (!(await submitAnswers(answered, { onAnswer: sendOut, composer, files, action }))) return;
        isUnsettled = false;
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
