// Simulates the suggested follow-up messages below a reply.

import { DEFAULT_SUGGESTIONS, pickScene, shorten } from '../../assistant/scenes';
import { readFields } from '../../core/read';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';

const chatSuggestions: Area = (app, service) => {
  const { requireChat, lastMessage } = conversations(service);

  app.post('/backend/:region/functions/v1/chat-suggestions', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const chat = requireChat(account.id, readFields(request.body).chatId);
    const scene = pickScene(lastMessage(chat.id, 'user')?.content ?? '');
    const suggestions = (scene.suggestions ?? DEFAULT_SUGGESTIONS).map((text, index) => ({
      id: `next-${index + 1}`,
      // "fill" puts the text into the message field, where the user completes it.
      type: text.endsWith('…') ? 'fill' : 'send',
      label: shorten(text, 40),
      text: text.replace(/…$/, ' '),
    }));
    return { suggestions };
  });
};

export default chatSuggestions;
