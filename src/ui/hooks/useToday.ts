import { useSyncExternalStore } from 'react';
import { startOfDay } from '@/services/calendarDays';
import { onForegroundChange } from '@/services/device/system/foreground';
import { stopAll } from '@/services/watchStores';

const readToday = () => startOfDay(Date.now());

/** Tells at midnight, and at the return to the app: timers don't run while a device sleeps. */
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

/** The midnight with which the day began. What names days draws itself anew at the next one. */
export const useToday = () => useSyncExternalStore(watchDay, readToday, readToday);
