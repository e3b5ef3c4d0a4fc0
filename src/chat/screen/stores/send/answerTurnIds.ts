/*
 * Keeps the two message ids of an answer on the device, with a signature of the answers they
 * belong to, so that only an unchanged answer meets its old ids.
 */
import { randomUuid } from '@/services/device/system/randomUuid';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord, asText } from '@/services/parse';
import { signedInUserId } from '@/services/session/userChange';
import type { QuestionnaireAnswers } from '@/turns/data/turnTypes';

const storedIds = deviceRecords('questionnaire-submit:', { days: 30 });

/**
 * Returns the same message ids for the same answers, even after a restart, so that the service accepts them only once.
 */
export async function idsForAnswerTurn(
  chatId: string,
  requestId: string,
  answers: QuestionnaireAnswers,
  files: { url: string }[],
) {
  const sorted = Object.entries(answers).sort(([one], [other]) => one.localeCompare(other));
  // Sorted by key, so that the order of answering doesn't matter. The order of the files does.
  const signature = JSON.stringify([sorted, files.map(({ url }) => url)]);
  const record = storedIds.at(`${signedInUserId()}:${chatId}:${requestId}`);

  const stored = asRecord(await record.read());
  const known = stored.signature === signature ? stored : {};
  const ids = {
    userId: asText(known.userId) ?? randomUuid(),
    assistantId: asText(known.assistantId) ?? randomUuid(),
  };
  // Written before the caller gets the ids, and so before anything is sent with them.
  await record.write({ ...ids, signature });
  return ids;
}
