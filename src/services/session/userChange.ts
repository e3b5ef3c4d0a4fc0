import { createEmitter } from '../createEmitter';
import { requestCancelled } from '../requests';

/** Undefined until it is known whether somebody is signed in. */
let userId: string | null | undefined;
let userController = new AbortController();
const changes = createEmitter();

/** Emits when the service has ended the session. A sign-out follows. */
export const sessionEndings = createEmitter();

export const signedInUserId = () => userId ?? null;

/**
 * Calls the listener after a sign-in or sign-out, to remove the last user's data before the screens are updated. The
 * session that is found at the start doesn't count.
 */
export const onUserChange = changes.on;

/**
 * Returns a signal that is aborted when the user changes, so that a task's later requests don't reach the next account.
 */
export const untilUserChange = () => userController.signal;

export function noteSignedInUser(next: string | null) {
  const previous = userId;
  userId = next;
  if (previous === undefined || previous === next) return;
  const oldController = userController;
  userController = new AbortController();
  oldController.abort();
  changes.emit();
}

/** Rejects a response that arrives after another user has signed in. */
export async function rejectIfUserChanges<Answer>(request: Promise<Answer>): Promise<Answer> {
  const userAtRequest = userId;
  const response = await request;
  if (userAtRequest && userId && userId !== userAtRequest) throw requestCancelled();
  return response;
}
