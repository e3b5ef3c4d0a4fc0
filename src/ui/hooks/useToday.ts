import { useSyncExternalStore } from 'react';
import { startOfDay } from '@/services/calendarDays';
import { onForegroundChange } from '@/services/device/system/foreground';
import { stopAll } from '@/services/watchStores';

const readToday = () => startOfDay(Date.now());

/** Also calls the listener when the user returns to the app, because timers don't run while a device sleeps. */
function watchDay(listener: () => void) {
  let timer: ReturnType<typeof setTimeout>;
  function follow() {
    clearTimeout(timer);
    timer = setTimeout(follow, startOfDay(Date.now(), 1) - Date.now());
    listener();
  }
  follow();
  return stopAll([onForegroundChange(follow), () => clearTimeout(timer)]);
}

/** Returns the midnight at which today began, and renders the component again the next day. */
export const useToday = () => useSyncExternalStore(watchDay, readToday, readToday);
