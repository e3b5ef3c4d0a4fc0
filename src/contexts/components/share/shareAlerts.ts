/*
 * Shows the alerts around sharing: questions before a change and messages after a failure. Tables
 * of copy keys hold the wording, which is looked up with `currentCopy` when needed, since these
 * functions run outside rendering, where a hook can't be called. Failures come in two ways. A
 * rejected promise goes to `failureHandler`, while a fulfilled one may bring `ShareFailure`
 * entries, whose `error` is turned into a reason.
 */
import type { ShareFailure } from '@/contexts/data/sharing/sharing';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { asOneOf } from '@/services/parse';

/** The title and text of each failure's alert. */
const FAILURES = {
  'update visibility': ['alert.error', 'alert.failedUpdateVisibility'],
  'update link access': ['alert.couldntUpdateLink', 'alert.failedUpdateLink'],
  'regenerate share link': ['alert.couldntRegenerate', 'alert.failedRegenerate'],
  'invite collaborators': ['alert.couldntInvite', 'alert.failedInvite'],
  'change collaborator role': ['alert.couldntChangeRole', 'alert.failedChangeRole'],
  'revoke collaborator access': ['alert.couldntRevoke', 'alert.failedRevoke'],
  'block collaborator': ['alert.couldntBlock', 'alert.failedBlock'],
  'remove equipped access': ['alert.couldntRemove', 'alert.failedRemove'],
  'unblock collaborator': ['alert.couldntUnblock', 'alert.failedUnblock'],
} as const;

/**
 * Taken from the keys of the table, so a new operation is accepted only once it has its texts
 * there. The same name appears in the log.
 */
export type ShareOperation = keyof typeof FAILURES;

export function failureTexts(operation: ShareOperation) {
  const { text } = currentCopy(getPublishContextCopy);
  const [title, message] = FAILURES[operation];
  return { title: text(title), message: text(message) };
}

/** The service's own message is only logged. */
export const failureHandler = (operation: ShareOperation) => (error: unknown) => {
  const { title, message } = failureTexts(operation);
  console.warn(`[PublishContextSheet] ${operation} failed`, error);
  showAlert(title, message);
};

/**
 * Three codes have a text of their own; others fall back to the default. 'blocked' gives
 * `failure.blocked`, while an unlisted code gives `failure.default`.
 */
const reasonOf = ({ error }: ShareFailure) =>
  currentCopy(getPublishContextCopy).text(
    `failure.${asOneOf(['invalid_email', 'blocked', 'not_found'] as const, error) ?? 'default'}`,
  );

/** Even a successful response may contain a failure. */
export const reportChange = (
  operation: ShareOperation,
  change: Promise<ShareFailure[]>,
  confirm = haptics.success,
) =>
  change.then(([failure]) => {
    // An empty list leaves `failure` undefined and counts as success. Of several failures, only
    // the first is reported.
    if (failure)
      showAlert(currentCopy(getPublishContextCopy).text(FAILURES[operation][0]), reasonOf(failure));
    else confirm();
  }, failureHandler(operation));

/**
 * Shows one alert for the whole invitation, or none if the list is empty. The address is named
 * only if it is known and the sole failure; with two failures, the first one's reason stands
 * alone.
 */
export function showInvitationFailures([first, ...others]: ShareFailure[]) {
  if (!first) return;
  const { text } = currentCopy(getPublishContextCopy);
  const [email, reason] = [first.email, reasonOf(first)];
  showAlert(
    text('alert.couldntInviteEveryone'),
    email && others.length === 0 ? text('alert.couldntInvitePerson', { email, reason }) : reason,
  );
}

/** The question's title and text, and the confirming button's label and style. "rotate" replaces the link. */
const QUESTIONS = {
  coOwner: ['confirm.coOwnerTitle', 'confirm.coOwnerDescription', 'confirm.makeCoOwner', 'default'],
  editLink: ['confirm.editLinkTitle', 'confirm.editLinkDescription', 'confirm.allowEditing', 'default'],
  rotate: ['confirm.rotateTitle', 'confirm.rotateDescription', 'confirm.rotate', 'destructive'],
  rotateRevoke: [
    'confirm.rotateRevokeTitle',
    'confirm.rotateRevokeDescription',
    'confirm.rotateRevoke',
    'destructive',
  ],
  unlist: ['confirm.unlistTitle', 'confirm.unlistDescription', 'publish.update', 'destructive'],
  revoke: ['confirm.revokeTitle', 'confirm.revokeDescription', 'menu.revokeOnly', 'destructive'],
  block: ['confirm.blockTitle', 'confirm.blockDescription', 'menu.revokeBlock', 'destructive'],
} as const;

/**
 * `person` fills in the title only. `onPress` is attached to the confirming button, so cancelling
 * runs nothing.
 */
export function confirmSharing(question: keyof typeof QUESTIONS, onPress: () => void, person = { name: '' }) {
  const { text } = currentCopy(getPublishContextCopy);
  const [title, message, label, style] = QUESTIONS[question];
  showAlert(text(title, person), text(message), [
    { text: text('confirm.cancel'), style: 'cancel' },
    { text: text(label), style, onPress },
  ]);
}
