import { useEffect, useEffectEvent, useState } from 'react';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { onUserChange } from '@/services/session/userChange';
import { AlertDialog } from './AlertDialog';

/** Draws what `showAlert` asks for, one alert at a time. */
export function AppAlertHost() {
  const [requests, setRequests] = useState<AlertRequest[]>([]);
  const remove = (request: AlertRequest) =>
    setRequests((waiting) => waiting.filter((other) => other !== request));
  const add = useEffectEvent((request: AlertRequest) => {
    setRequests((waiting) => [...waiting, request]);
    request.options?.until?.addEventListener('abort', () => remove(request));
  });
  useEffect(() => registerHost((request) => add(request)), []);

  // The answer to a question would be carried out for the next user. A notice may say why the session ended.
  const withdrawQuestions = useEffectEvent(() => {
    const questions = requests.filter(({ buttons = [] }) => buttons.length > 1);
    setRequests((waiting) => waiting.filter((request) => !questions.includes(request)));
    for (const { options } of questions) options?.onDismiss?.();
  });
  useEffect(() => onUserChange(() => withdrawQuestions()), []);

  const [shown] = requests;
  if (!shown) return null;
  return <AlertDialog key={shown.id} request={shown} onEnd={() => remove(shown)} />;
}
