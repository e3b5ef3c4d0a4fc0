import { useEffect, useEffectEvent, useState } from 'react';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { announce } from '@/services/device/screen/announce';
import { onUserChange } from '@/services/session/userChange';
import { fieldBeingEdited } from '../controls/typing';
import { AlertDialog } from './AlertDialog';

/**
 * Shows the alerts of `showAlert`, one at a time. An unexpected alert waits while the user is writing, because it would
 * close their keyboard.
 */
export function AppAlertHost() {
  const [requests, setRequests] = useState<AlertRequest[]>([]);
  const remove = (request: AlertRequest) =>
    setRequests((waiting) => waiting.filter((other) => other !== request));
  const add = useEffectEvent((request: AlertRequest) => {
    setRequests((waiting) => [...waiting, request]);
    // Users of screen readers hear it immediately.
    if (request.options?.isUnexpected && fieldBeingEdited.snapshot() !== null)
      announce([request.title, request.message].filter(Boolean).join('. '));
    request.options?.until?.addEventListener('abort', () => remove(request));
  });
  useEffect(() => registerHost((request) => add(request)), []);

  // When the user changes, questions are closed, or the next user would answer them. Notices stay, because they may say
  // why the session has ended.
  const withdrawQuestions = useEffectEvent(() => {
    const questions = requests.filter(({ buttons = [] }) => buttons.length > 1);
    setRequests((waiting) => waiting.filter((request) => !questions.includes(request)));
    for (const { options } of questions) options?.onDismiss?.();
  });
  useEffect(() => onUserChange(() => withdrawQuestions()), []);

  const isWriting = useStore(fieldBeingEdited, (field) => field !== null);
  const [shownId, setShownId] = useState<number>();
  // A shown alert stays when the user begins to write.
  const shown =
    requests.find(({ id }) => id === shownId) ??
    requests.find(({ options }) => !(isWriting && options?.isUnexpected));
  if (shown?.id !== shownId) setShownId(shown?.id);
  if (!shown) return null;
  return <AlertDialog key={shown.id} request={shown} onEnd={() => remove(shown)} />;
}
