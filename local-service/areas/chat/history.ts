// Adds earlier chats to a new user: samples (option `workspace`), or those that a test asks for (option `history`).

import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readFields, readList, readNumber, readText, readTexts } from '../../core/read';
import type { Area } from '../../core/service';
import { databaseTime } from '../../core/time';
import { conversations } from '../../records/conversations';

/**
 * One chat to insert for a user, either read from the samples or put together for a test.
 * `hoursAgo` is the age of its last message, not of its first.
 */
type PastChat = {
  title: string;
  hoursAgo: number;
  folder: string | null;
  isStarred: boolean;
  /** Messages of the user and the assistant in turn. */
  texts: string[];
};

/**
 * Each chat in the file begins with "# Title" and a line such as "2 hours ago, in Trips, starred". Then come the
 * messages: ">> Question", an empty line, and the reply.
 */
const readHistory = (): PastChat[] =>
  readFileSync(join(__dirname, '../../assistant/history.txt'), 'utf8')
    .split(/^# /m)
    .slice(1)
    .map((chat) => {
      // A chat without a filled second line doesn't match. It gets an empty title and no texts
      // instead of an error.
      const [, title = '', facts = '', talk = ''] = /^(.+)\n(.+)\n([\s\S]*)$/.exec(chat) ?? [];
      // "3 days ago" gives 3 × 24 = 72 hours, and "2 hours ago" gives 2. Without a match both
      // parts are undefined, and the chat counts as 1 × 24 hours old.
      const [, count, unit] = /(\d+) (hour|day)/.exec(facts) ?? [];
      return {
        title,
        hoursAgo: Number(count ?? 1) * (unit === 'hour' ? 1 : 24),
        folder: /\bin (\w+)/.exec(facts)?.[1] ?? null,
        isStarred: facts.includes('starred'),
        texts: talk
          .split(/^>> /m)
          .slice(1)
          .flatMap((exchange) => {
            // Only the first part is the question, so a question can't contain an empty line. The
            // other parts are joined again, which keeps the paragraphs of the reply.
            const [question = '', ...reply] = exchange.split('\n\n');
            return [question.trim(), reply.join('\n\n').trim()];
          }),
      };
    });

const SECONDS_BETWEEN_MESSAGES = 70;

const history: Area = (_app, service) => {
  const { chats, messages, folders, moveChat } = conversations(service);

  const addChat = (user_id: string, { title, hoursAgo, folder, isStarred, texts }: PastChat) => {
    const end = Date.now() - hoursAgo * 3_600_000;
    // Counts back from the last message: with four texts, the first is 3 × 70 = 210 seconds before
    // `end`, and the last is exactly at `end`.
    const timeOf = (index: number) =>
      databaseTime(
        new Date(end - (texts.length - 1 - index) * SECONDS_BETWEEN_MESSAGES * 1000).toISOString(),
      );
    const chat = chats.insert({
      user_id,
      title,
      is_starred: isStarred,
      created_at: timeOf(0),
      updated_at: timeOf(texts.length - 1),
    });
    for (const [index, content] of texts.entries()) {
      const isReply = index % 2 === 1;
      messages.insert({
        user_id,
        chat_id: chat.id,
        role: isReply ? 'assistant' : 'user',
        content,
        model_used: isReply ? 'halden/swift-3' : null,
        created_at: timeOf(index),
      });
    }
    if (!folder) return;
    // The user is compared too, so that chats "in Trips" share one folder of this user and never
    // land in another user's folder of the same name.
    const isSameFolder = (one: { user_id: string; name: string }) =>
      one.user_id === user_id && one.name === folder;
    moveChat(chat, (folders.find(isSameFolder) ?? folders.insert({ user_id, name: folder })).id);
  };

  service.docs.describeTestUserOption(
    'history: {chats: 1000, messages: 500}',
    '1000 earlier chats, the newest with 500 messages',
  );
  service.docs.describeTestUserOption(
    'history: {numbered: true, folders: ["Trips"]}',
    'adds numbers to the titles of these chats, and creates empty folders',
  );
  service.docs.describeTestUserOption('history: {reply: "…"}', 'one chat with this reply of the assistant');
  service.docs.describeTestUserOption(
    'history: {texts: ["Ahoy", "Ahoy!"]}',
    'one chat with these messages, of the user and the assistant in turn',
  );
  service.onNewUser(({ id }, options) => {
    const wantsSamples = options.workspace === true;
    if (!wantsSamples && !options.history) return;
    const samples = readHistory();
    // `reverse` changes an array in place, so it gets a copy: the code below still picks from
    // `samples` by position. The first chat in the file is inserted last.
    if (wantsSamples) for (const chat of [...samples].reverse()) addChat(id, chat);

    const wanted = readFields(options.history);
    for (const name of readList(wanted.folders)) folders.insert({ user_id: id, name: readText(name) });
    // A `reply` wins over `texts`. It needs a question before it, because `addChat` gives the odd
    // positions to the assistant.
    const singleChatTexts =
      typeof wanted.reply === 'string' ? ['Show me.', wanted.reply] : readTexts(wanted.texts);
    if (singleChatTexts.length > 0)
      addChat(id, { title: 'A reply', hoursAgo: 1, folder: null, isStarred: false, texts: singleChatTexts });
    const messageCount = readNumber(wanted.messages, 2);
    // `{messages: 500}` alone means one chat with 500 messages. With neither number, the loop
    // below adds nothing.
    const chatCount = readNumber(wanted.chats, wanted.messages ? 1 : 0);
    const sampleTexts = samples.flatMap(({ texts }) => texts);
    for (let hoursAgo = chatCount; hoursAgo > 0; hoursAgo--) {
      // An even start keeps questions with the user and replies with the assistant. The chat from
      // 3 hours ago takes the texts at 6 and 7. Starting over at the end of the samples doesn't
      // upset this, because each exchange there gives exactly two texts.
      const firstQuestion = hoursAgo * 2;
      const texts = Array.from(
        // Only the newest chat gets the requested number of messages.
        { length: hoursAgo === 1 ? messageCount : 2 },
        // In the sample texts, questions have even positions.
        (_, index) => sampleTexts[(firstQuestion + index) % sampleTexts.length] ?? '',
      );
      // Titles repeat once there are more chats than samples. The number tells them apart, and the
      // newest chat has 1.
      const title = `${samples[hoursAgo % samples.length]?.title}${wanted.numbered ? ` ${hoursAgo}` : ''}`;
      addChat(id, { title, hoursAgo, folder: null, isStarred: false, texts });
    }
  });
};

export default history;
