import { createEmitter } from '../createEmitter';
import { requestCancelled } from '../requests';

/** Undefined until it is known who is there. */
let userId: string | null | undefined;
let stay = new AbortController();
const changes = createEmitter();

/** The service refuses to renew the session: it was ended elsewhere, or has expired. A sign-out follows. */
export const sessionEndings = createEmitter();

export const signedInUserId = () => userId ?? null;

/**
 * A sign-out or a sign-in, told before the screens hear of it. A store outside React that holds
 * something of a user's empties itself here. The session that a start finds is no change.
 */
export const onUserChange = changes.on;

/** For work of several requests: what is left of it must not go into the next user's account. */
export const untilUserChange = () => stay.signal;

export function noteSignedInUser(next: string | null) {
  const previous = userId;
  userId = next;
  if (previous === undefined || previous === next) return;
  const ended = stay;
  stay = new AbortController();
  ended.abort();
  changes.emit();
}

/** Cancels an answer that comes when somebody else has signed in: it would be taken for theirs. */
export async function forSameUser<Answer>(request: Promise<Answer>): Promise<Answer> {
  const asker = userId;
  const answer = await request;
  if (asker && userId && userId !== asker) throw requestCancelled();
  return answer;
}
