// Routes with which tests and developers control a simulated Gemini Live call and inspect it.

import { readFields, readNumber, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { liveSessions } from '../../voice/gemini/liveSessions';

const geminiControls: Area = (app, service) => {
  const { sessionsOf, testSetupOf } = liveSessions(service);

  service.docs.describeUserOption(
    'callHears: ["Hello"]',
    'what their voice calls "hear", line by line, and then nothing more',
  );
  service.onNewUser(({ id }, { callHears }) => {
    if (callHears) testSetupOf(id).linesToHear = readTexts(callHears);
  });

  service.docs.describeRoute(
    'POST /local/gemini-live',
    `steers a user's Gemini Live calls. Their model knows the words "hello", "invitation" (a task), "yes" and "no", "story", "find" and "see"
    for: the user's id
    hears: the line that is "heard" when they speak next
    fault: "goAway" or "drop", for the open socket
    silentSetups: so many coming setups get no answer`,
  );
  app.post('/local/gemini-live', async (request) => {
    const { hears, fault, silentSetups, ...whom } = readFields(request.body);
    const userId = readText(whom.for);
    const testSetup = testSetupOf(userId);
    if (hears) testSetup.linesToHear = [...(testSetup.linesToHear ?? []), readText(hears)];
    testSetup.silentSetups = readNumber(silentSetups, testSetup.silentSetups);
    if (fault !== 'goAway' && fault !== 'drop') return {};
    const faults = sessionsOf(userId).at(-1)?.faults;
    if (!faults) throw new ServiceError(409, 'NO_CALL', 'No socket is open');
    faults[fault]();
    return {};
  });

  service.docs.describeRoute(
    'GET /local/gemini-live?for=',
    "a user's sessions, and what came over their sockets",
  );
  app.get<{ Querystring: { for?: string } }>('/local/gemini-live', async ({ query }) =>
    sessionsOf(readText(query.for)).map(({ request, voice, isEnded, received, faults }) => ({
      request,
      voice,
      isEnded,
      isOpen: faults !== undefined,
      ...received,
    })),
  );
};

export default geminiControls;
