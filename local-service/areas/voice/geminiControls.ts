// Routes with which tests and developers control a simulated Gemini Live call and inspect it.

import { readFields, readNumber, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { liveSessions } from '../../voice/gemini/liveSessions';

const geminiControls: Area = (app, service) => {
  const { sessionsOf, testSetupOf } = liveSessions(service);

  service.docs.describeTestUserOption(
    'callHears: ["Hello"]',
    'what the simulated model hears in voice calls: one of these lines each time the user speaks, and then nothing',
  );
  // Without the option, the user's setup stays untouched, and lines can still be added through the
  // POST route below.
  service.onNewUser(({ id }, { callHears }) => {
    if (callHears) testSetupOf(id).linesToHear = readTexts(callHears);
  });

  service.docs.describeTestRoute(
    'POST /local/gemini-live',
    `controls a user's Gemini Live calls. The simulated model reacts to the words "hello", "invitation" (starts a task), "yes" and "no" (answer its question), "story", "find" and "see"
    for: the user's id
    hears: a line to add to the option callHears
    fault: closes the open socket, "goAway" after a warning and "drop" at once
    silentSetups: how many of the next connections get no response to their setup`,
  );
  app.post('/local/gemini-live', async (request) => {
    const { for: forUser, hears, fault, silentSetups } = readFields(request.body);
    const userId = readText(forUser);
    const testSetup = testSetupOf(userId);
    // Adds to the lines already there: `["Hello"]` and a `hears` of "yes" become `["Hello",
    // "yes"]`. A user without a list gets a new one.
    if (hears) testSetup.linesToHear = [...(testSetup.linesToHear ?? []), readText(hears)];
    // The current number is the fallback, so a request that only adds a line doesn't reset it.
    testSetup.silentSetups = readNumber(silentSetups, testSetup.silentSetups);
    // Lets through only the two names that can be called on `faults` below. The changes above have
    // been made by now, so they stay even if the fault then fails with 409.
    if (fault !== 'goAway' && fault !== 'drop') return {};
    // Only the user's latest session is considered. It has `faults` just while its socket is open,
    // which the GET route also uses for `isOpen`.
    const faults = sessionsOf(userId).at(-1)?.faults;
    if (!faults) throw new ServiceError(409, 'NO_CALL', 'No socket is open');
    faults[fault]();
    return {};
  });

  service.docs.describeTestRoute(
    'GET /local/gemini-live?for=',
    'the sessions of the user with this id, and what the app has sent in them',
  );
  // An unknown user gets whatever `sessionsOf` finds for that id, without a session or sign-in
  // being asked for. What the app sent is spread last, so its fields stand beside the session's
  // own.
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
