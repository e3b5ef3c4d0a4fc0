import type { QuestionnaireAnswers } from '@/chat/data/turns/turnTypes';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { randomUuid } from '@/services/device/system/randomUuid';
import { asRecord, asText, parseJson } from '@/services/parse';
import { getCurrentSession } from '@/services/session/session';

/** The same answers get the same message ids, also after a restart: the service then takes them only once. */
export async function idsForAnswerTurn(
  chatId: string,
  requestId: string,
  answers: QuestionnaireAnswers,
  files: { url: string }[],
) {
  const sorted = Object.entries(answers).sort(([one], [other]) => one.localeCompare(other));
  const signature = JSON.stringify([sorted, files.map(({ url }) => url)]);
  const key = `questionnaire-submit:${(await getCurrentSession())?.user.id}:${chatId}:${requestId}`;

  const stored = asRecord(parseJson(await keyValueStore.getItem(key).catch(() => null)));
  const known = stored.signature === signature ? stored : {};
  const ids = {
    userId: asText(known.userId) ?? randomUuid(),
    assistantId: asText(known.assistantId) ?? randomUuid(),
  };
  await keyValueStore.setItem(key, JSON.stringify({ ...ids, signature })).catch(() => {});
  return ids;
}
