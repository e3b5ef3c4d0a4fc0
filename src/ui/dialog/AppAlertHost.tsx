import { useEffect, useState } from 'react';
import { type AlertRequest, registerHost } from '@/services/alerts';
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
