import { setMediaSetting } from '@/models/effort/data/benchChoices';
import {
  changeHarnessBench,
  fetchHarnessBench,
  invalidateHarnessBench,
} from '@/models/effort/data/harnessBench';
import { getEffortDial } from '@/models/stores/effortDial';
import { lookUp } from '@/services/parse';
import { withRequestDeadline } from '@/services/requests';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import { cardFailure } from './cardFailure';

// The assistant can ask for the settings of an image. The question's `setting` then says what each option means: `{
// key: 'quality', values: { High: 'hd' } }`. The user's default settings are stored in their "bench".

/** `value` is undefined if the answer isn't one of the options. */
export const chosenSettings = (questions: HarnessQuestion[], answers: QuestionnaireAnswers) =>
  questions.flatMap(({ id, setting }) => {
    const answer = answers[id];
    if (!setting || typeof answer !== 'string') return [];
    return { key: setting.key, value: lookUp(setting.values, answer) };
  });

/** Saves the answers as the user's defaults for later images, except those that the service doesn't support. */
export async function saveQuestionnaireSettings(questions: HarnessQuestion[], answers: QuestionnaireAnswers) {
  await withRequestDeadline(async (signal) => {
    const { settings } = await fetchHarnessBench({ effort: getEffortDial(), signal });
    if (settings.image.fields.length === 0) throw cardFailure('Could not load settings. Please try again.');
    const chosen = chosenSettings(questions, answers).flatMap(({ key, value }) => {
      const offered = settings.image.fields.find((field) => field.key === key)?.options ?? [];
      return value && offered.some((option) => option.value === value) ? [{ key, value }] : [];
    });
    if (chosen.length === 0)
      throw cardFailure('Choose supported render settings before saving future defaults.');
    await changeHarnessBench(
      (bench) =>
        chosen.reduce((changed, { key, value }) => setMediaSetting(changed, 'image', key, value), bench),
      signal,
    );
  });
  await invalidateHarnessBench();
}
