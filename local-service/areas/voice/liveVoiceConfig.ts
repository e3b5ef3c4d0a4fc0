// Simulates the setting for the provider of a user's voice calls.

import { readFields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';

/**
 * Keeps one set of account ids in memory: an id in the set means "gpt-live", and a missing one
 * means "gemini". The option of a new user and the PATCH route write to the set, and the GET route
 * turns membership back into a name, so an account that never chose reads as "gemini".
 */
const liveVoiceConfig: Area = (app, service) => {
  const gptUsers = new Set<string>();

  service.docs.describeTestUserOption(
    'liveVoice: "gpt-live"',
    'the provider for voice calls (default: "gemini")',
  );
  service.onNewUser(({ id }, options) => options.liveVoice === 'gpt-live' && gptUsers.add(id));

  app.get('/api/live-voice/config', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const preference = gptUsers.has(account.id) ? 'gpt-live' : 'gemini';
    // `eligible` and `available` say that GPT-Live is offered, and can be used now.
    return { controls: { provider: 'gemini', voice: 'marin' }, eligible: true, available: true, preference };
  });

  app.patch('/api/live-voice/config', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const { provider } = readFields(request.body);
    // Repeating a choice changes nothing. Any other value throws before the set is touched, so the
    // reply can return `provider` as it came.
    if (provider === 'gpt-live') gptUsers.add(account.id);
    else if (provider === 'gemini') gptUsers.delete(account.id);
    else throw new ServiceError(400, 'INVALID_PROVIDER', 'There is no such provider');
    return { preference: provider };
  });
};

export default liveVoiceConfig;
