import { useEffect, useState } from 'react';

/** The time, to the minute. Events that come back unchanged draw nothing again, but which is live changes all the same. */
export function useNow() {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 60_000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
