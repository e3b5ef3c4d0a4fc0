import { QueryObserver } from '@tanstack/react-query';
import { makeSelectedProjectKey } from '@/chat/data/chatScope';
import { removeFolderDefault } from '@/chat/data/folders';
import { communityContextQuery } from '@/contexts/data/communityContext';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { ownContextQuery } from '@/contexts/data/ownContexts';
import { meetingQuery } from '@/meetings/data/meetings';
import { type AlertButton, showAlert } from '@/services/alerts';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { deviceRecords } from '@/services/deviceRecords';
import { isRetryPointless } from '@/services/failures';
import { queryClient } from '@/services/queryClient';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watchValue } from '@/services/watchStores';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { realMeetings, removeFromScope, renameMeeting, updateContext } from './scope';

/** How long to collect removed items for one alert. */
const REPORT_DELAY_MS = 1500;

/** `folderId`: the folder that selects the item in each new chat, or null. */
type RemovedItem = { id: string; name: string; folderId: string | null };

/** The deleted contexts that were reported, by folder. */
const reportedInFolders = deviceRecords('goneFolderContext:', { days: 90 });

const removeFromFolder = (contexts: RemovedItem[]) =>
  Promise.all(contexts.map(({ folderId, id }) => folderId && removeFolderDefault(folderId, id))).catch(
    (error) => showFailure(getUserFacingErrorMessage(error, chatText('error.genericResearch'))),
  );

type Observer<Data> = {
  getCurrentResult: () => { data: Data | undefined; error: unknown };
  subscribe: (listener: () => void) => Stop;
};

type FollowedContext = Pick<ContextRecord, 'name' | 'document_count'>;

/** The record may have been changed elsewhere while the user was away. */
const ON_RETURN = { refetchOnWindowFocus: 'always' } as const;

/** `onGone`: the user can't open the record any more. */
function follow<Data>(observer: Observer<Data>, onRecord: (record: Data) => void, onGone: () => void): Stop {
  const react = () => {
    const { data, error } = observer.getCurrentResult();
    if (isRetryPointless(error)) onGone();
    else if (data) onRecord(data);
  };
  const stop = observer.subscribe(react);
  react();
  return stop;
}

/**
 * Keeps what is shown of the selected contexts and meetings up to date. Deselects those that can't be opened any more, and
 * says so.
 */
export function followScope(chat: ChatSession): Stop {
  const removed: RemovedItem[] = [];
  const reportRemoved = debounce(() => {
    const items = removed.splice(0);
    const names = items.map(({ name }) => `“${name}”`).join(', ');
    const fromFolders = items.filter(({ folderId }) => folderId);
    const removeButton: AlertButton = {
      text: chatText('scope.removeFromFolder'),
      onPress: () => removeFromFolder(fromFolders),
    };
    showAlert(
      chatText('scope.goneTitle'),
      chatText('scope.gone', { names }),
      fromFolders.length > 0 ? [removeButton, { style: 'cancel' }] : undefined,
      { isUnexpected: true },
    );
  }, REPORT_DELAY_MS);

  async function remove(list: 'contexts' | 'meetings', one: RemovedItem) {
    removeFromScope(chat, list, one.id);
    if (one.folderId) {
      // The folder selects the context again in each new chat, but the user is told only once.
      const reportRecord = reportedInFolders.at(`${one.folderId}:${one.id}`);
      if (await reportRecord.read()) return;
      void reportRecord.write({});
    }
    removed.push(one);
    reportRemoved();
  }

  function followContext(key: string) {
    const isThisContext = (context: Parameters<typeof makeSelectedProjectKey>[0]) =>
      makeSelectedProjectKey(context) === key;
    const context = chat.scope.snapshot().contexts.find(isThisContext);
    if (!context) return () => {};
    const update = (record: FollowedContext | null) =>
      record && updateContext(chat, key, { name: record.name, documentCount: record.document_count });
    const observer = context.isCommunity
      ? new QueryObserver(queryClient, { ...communityContextQuery(context.id), ...ON_RETURN })
      : new QueryObserver(queryClient, { ...ownContextQuery(context.id), ...ON_RETURN });
    return follow<FollowedContext | null>(observer, update, () => {
      // Only a new chat knows which contexts its folder has selected.
      const isOfFolder = chat.scope.snapshot().folderDefaultKeys.includes(key);
      const folderId = isOfFolder ? chat.next.snapshot().newChat.folderId : null;
      void remove('contexts', { id: context.id, name: context.name, folderId });
    });
  }

  function followMeeting(id: string) {
    const titleOf = () => chat.scope.snapshot().meetings.find((one) => one.id === id)?.title ?? '';
    return follow(
      new QueryObserver(queryClient, { ...meetingQuery(id), ...ON_RETURN }),
      ({ meeting }) => meeting.title && renameMeeting(chat, id, meeting.title),
      () => void remove('meetings', { id, name: titleOf(), folderId: null }),
    );
  }

  /** Follows each item while it is selected. `watchValue` compares the ids as one text. */
  const followEach = (read: () => string[], followOne: (id: string) => Stop) =>
    watchValue(
      [chat.scope],
      () => read().join('\n'),
      (ids) => stopAll(ids.split('\n').filter(Boolean).map(followOne)),
    );

  return stopAll([
    followEach(() => chat.scope.snapshot().contexts.map(makeSelectedProjectKey), followContext),
    // The entry for all meetings has no record.
    followEach(() => realMeetings(chat.scope.snapshot()).map(({ id }) => id), followMeeting),
  ]);
}
