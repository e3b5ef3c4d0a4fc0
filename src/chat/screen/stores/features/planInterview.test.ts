/*
 * Checks which last message lets `findDockedInterview` return a plan's questions.
 */
import { findDockedInterview } from './planInterview';

test('questions about a plan are docked only if the last message has open ones', () => {
  const interview = (status: string) =>
    ({
      id: status,
      role: 'assistant',
      content: `[PLAN_INTERVIEW:{"goal":"Sail","status":"${status}","questions":[{"id":"a","question":"Where?"}]}]`,
    }) as const;
  const pending = interview('pending');
  // The blank reply is skipped, so the questions still count as the last message. Text from the
  // user, as in the next check, does replace them.
  expect(findDockedInterview([pending, { id: 'new', role: 'assistant', content: ' ' }])).toBe(pending);
  expect(findDockedInterview([pending, { id: 'typed', role: 'user', content: 'Lunna' }])).toBeUndefined();
  expect(findDockedInterview([interview('answered')])).toBeUndefined();
});
