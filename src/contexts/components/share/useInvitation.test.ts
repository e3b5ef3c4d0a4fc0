/*
 * Tests the invitation hook with newly signed-in users and requests sent through `callApi`. The
 * cases cover which addresses remain in the field after a refusal, and whether a second invitation
 * started during the first is sent as well.
 */
import { act } from '@testing-library/react-native';
import { callApi } from '@/services/callApi';
import { asRecord, asRecords, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { wait } from '@/services/timing';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { useInvitation } from './useInvitation';

beforeAll(prepareQueries);

/**
 * Signs in a user who has contexts and renders the hook for the first project in the answer.
 */
async function openSharing() {
  const user = await signInNewUser({ contexts: true });
  const [id = ''] = await callApi(apiPath`projects`, {
    parse: (answer) => asRecords(asRecord(answer).projects, (project) => asText(project.id) ?? ''),
  });
  return { id, ...renderDataHook(() => useInvitation(id, 'sharing'), { user }) };
}

test.each(['nobody', 'nobody, no one'])('the refused addresses of “%s” stay in the field', async (emails) => {
  const { result } = await openSharing();
  act(() => result.current.change({ emails }));
  await act(() => result.current.invite());
  // A space separates addresses too: "nobody, no one" is read as three, all refused, and comes
  // back joined as "nobody, no, one".
  expect(result.current.fields.emails).toBe(emails.replace('no one', 'no, one'));
});

test('an address typed while an invitation is being sent is invited afterwards', async () => {
  const guests = [(await signInNewUser()).email, (await signInNewUser()).email];
  const { id, result } = await openSharing();
  const outcomes = await act(async () => {
    const running: Promise<boolean>[] = [];
    for (const emails of guests) {
      result.current.change({ emails });
      running.push(result.current.invite());
      // Lets the invitation just started take its address from the field before the next one is
      // typed over it.
      await wait(0);
    }
    return Promise.all(running);
  });
  expect(outcomes).toEqual([true, true]);
  expect(result.current.fields.emails).toBe('');
  const { collaborators } = await callApi(apiPath`projects/${id}/share`);
  // The comparison includes the order, so the guests must have been invited one after the other.
  expect(asRecords(collaborators, ({ email }) => email)).toEqual(guests);
});
