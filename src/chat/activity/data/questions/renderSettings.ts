import { setMediaSetting } from '@/models/effort/data/benchChoices';
import {
  fetchHarnessBench,
  invalidateHarnessBench,
  saveHarnessBench,
} from '@/models/effort/data/harnessBench';
import { getEffortDial } from '@/models/stores/effortDial';
import { lookUp } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { withRequestDeadline } from '@/services/requests';
import type { HarnessQuestion, QuestionnaireAnswers } from '@/turns/data/turnTypes';
import { cardFailure } from './cardFailure';

/** The render settings that the answers choose. An answer of the user's own has no value. */
export const chosenSettings = (questions: HarnessQuestion[], answers: QuestionnaireAnswers) =>
  questions.flatMap(({ id, setting }) => {
    const answer = answers[id];
    if (!setting || typeof answer !== 'string') return [];
    return { key: setting.key, value: lookUp(setting.values, answer) };
  });

/** Keeps those of the chosen settings that the service offers as the user's defaults for images. */
export async function saveQuestionnaireSettings(questions: HarnessQuestion[], answers: QuestionnaireAnswers) {
  await withRequestDeadline(async (signal) => {
    const effort = getEffortDial();
    const { stored, settings } = await queryClient.fetchQuery({
      queryKey: queryKeys.harnessBench.level(effort),
      queryFn: () => fetchHarnessBench({ effort, signal }),
      staleTime: 0,
    });
    if (settings.image.fields.length === 0) throw cardFailure('Could not load settings. Please try again.');
    let choices = stored;
    for (const { key, value } of chosenSettings(questions, answers)) {
      const offered = settings.image.fields.find((field) => field.key === key)?.options ?? [];
      if (value && offered.some((option) => option.value === value)) {
        choices = setMediaSetting(choices, 'image', key, value);
      }
    }
    if (choices === stored)
      throw cardFailure('Choose supported render settings before saving future defaults.');
    await saveHarnessBench(choices, signal);
  });
  await invalidateHarnessBench();
}
