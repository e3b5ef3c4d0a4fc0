import { useEffect, useEffectEvent, useState } from 'react';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { onUserChange } from '@/services/session/userChange';
import { AlertDialog } from './AlertDialog';

type Queue = {
  requests: AlertRequest[];
  /** The first one has taken the place of another that has just ended. */
  isSuccessor: boolean;
};

/** Draws what `showAlert` asks for, one alert at a time. */
export function AppAlertHost() {
  const [queue, setQueue] = useState<Queue>({ requests: [], isSuccessor: false });
  useEffect(
    () =>
      registerHost((request) =>
        setQueue(({ requests, isSuccessor }) => ({
          requests: [...requests, request],
          isSuccessor: isSuccessor && requests.length > 0,
        })),
      ),
    [],
  );

  // The answer to a question would be carried out for the next user. A notice may say why the session ended.
  const withdrawQuestions = useEffectEvent(() => {
    const questions = queue.requests.filter(({ buttons = [] }) => buttons.length > 1);
    setQueue((now) => ({ ...now, requests: now.requests.filter((request) => !questions.includes(request)) }));
    for (const { options } of questions) options?.onDismiss?.();
  });
  useEffect(() => onUserChange(() => withdrawQuestions()), []);

  const [shown] = queue.requests;
  if (!shown) return null;
  return (
    <AlertDialog
      key={shown.id}
      request={shown}
      isSuccessor={queue.isSuccessor}
      onEnd={() => setQueue(({ requests }) => ({ requests: requests.slice(1), isSuccessor: true }))}
    />
  );
}
