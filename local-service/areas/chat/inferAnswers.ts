// Simulates how a model fills in a questionnaire from the user's message.

import { type Fields, readFields, readList, readText, readTexts } from '../../core/read';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';

const DATE = /\b\d{4}-\d\d-\d\d\b/;

/** Returns the options that the text mentions, or its first date or number. */
function findAnswer({ kind, options }: Fields, text: string) {
  // With a space around each word, so that "no" isn't found in "north".
  const words = (some: string) => ` ${some.toLowerCase().replace(/[^\p{L}\p{M}\d]+/gu, ' ')} `;
  const mentioned = readTexts(options).filter((option) => words(text).includes(words(option)));
  if (kind === 'single_select') return mentioned[0];
  if (kind === 'multi_select') return mentioned.length > 0 ? mentioned : undefined;
  if (kind === 'date') return DATE.exec(text)?.[0];
  return kind === 'number' ? /\d+/.exec(text.replace(DATE, ''))?.[0] : undefined;
}

const inferAnswers: Area = (app, service) => {
  app.post('/api/chat/harness/infer-answers', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const { chatId, text, questions } = readFields(request.body);
    conversations(service).requireChat(account.id, chatId);
    const answers = readList(questions)
      .map(readFields)
      .map((question) => [readText(question.id), findAnswer(question, readText(text))]);
    return { answers: Object.fromEntries(answers) };
  });
};

export default inferAnswers;
