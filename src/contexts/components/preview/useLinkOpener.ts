/*
 * Gives previews one function for opening links, along with whether it is running and whether the
 * last attempt failed.
 */
import { useState } from 'react';
import { isRemoteLink } from '@/contexts/data/documents/documentBody';
import { openWebPage } from '@/services/device/pages/webPage';
import { isProtectedFileLink, shareProtectedFile } from '@/services/links/links';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

/** Opens protected files through the device's share sheet. */
async function openRemoteLink(link: string) {
  // Other links are refused with false, which the hook reports as a failure.
  if (!isRemoteLink(link)) return false;
  return isProtectedFileLink(link) ? shareProtectedFile(link) : openWebPage(link);
}

export type LinkOpener = ReturnType<typeof useLinkOpener>;

export function useLinkOpener() {
  const [failed, setFailed] = useState(false);
  const [pending, open] = useSingleFlight(async (link: string) => {
    setFailed(false);
    // A rejection counts as false, so callers needn't catch anything. The flag was cleared before,
    // so an old alert disappears during a new attempt.
    setFailed(!(await openRemoteLink(link).catch(() => false)));
  });
  return { open, pending, failed };
}
