import { useState } from 'react';
import { ROLE_SOURCE_OPTIONS, type RoleOption, splitAddresses } from '@/contexts/data/sharing/publishRules';
import { type ShareFailure, useInviteContextCollaborators } from '@/contexts/data/sharing/sharing';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { createTaskQueue } from '@/services/taskQueue';
import { unsentForm } from '@/services/unsent';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { failureTexts, showInvitationFailures } from './shareAlerts';

export function useInvitation(projectId: ContextId, unsentFormsKey: string) {
  const { mutateAsync } = useInviteContextCollaborators(projectId);
  const form = useUnsentForm(unsentFormsKey, 'invitation', { emails: '' });
  const [role, setRole] = useState<RoleOption>('editor');
  const [runInOrder] = useState(createTaskQueue);
  // `form.fields` only changes with the next rendering. The store has the latest input.
  const { store } = unsentForm<{ emails: string }>(unsentFormsKey, 'invitation');
  const readAddresses = () => splitAddresses(store.snapshot().changes.emails ?? '');

  async function send() {
    if (readAddresses().length === 0) return true;
    let failures: ShareFailure[] = [];
    const isSent = await form.save(
      async ({ emails = '' }) => {
        failures = await mutateAsync({ emails: splitAddresses(emails), ...ROLE_SOURCE_OPTIONS[role] });
      },
      () => failureTexts('invite collaborators'),
      { isFailureShownInForm: false },
    );
    if (isSent) haptics.success();
    showInvitationFailures(failures);
    // Puts the failed addresses back into the field to be corrected, unless the user has typed others meanwhile.
    if (failures.length > 0 && readAddresses().length === 0)
      form.change({ emails: failures.flatMap(({ email }) => email ?? []).join(', ') });
    return isSent && failures.length === 0;
  }

  return {
    ...form,
    role,
    setRole,
    /** Invites the people in the field, after any earlier invitation. Resolves to false if that failed for somebody. */
    invite: () => runInOrder(send),
  };
}
