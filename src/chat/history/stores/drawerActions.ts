/*
 * Connects the chat actions of the drawer with their requests. While a request runs, `whileMarked`
 * keeps the chat's id in the drawer's store, which makes its row busy. The outcome then decides
 * what follows, such as the end of the title's editing or a call to a listener.
 */
import { useEffect, useRef } from 'react';
import { type ChatRecord, useDeleteChat, useToggleStar, useUpdateChat } from '@/chat/data/chats';
import { assignChatToFolder } from '@/chat/data/folders';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { patch } from '@/services/watchStores';
import type { NameForm } from '@/ui/hooks/useNameForm';
import { confirmDeletion, reportOutcome } from '../data/historyAlerts';
import { type DrawerStore, endTitleEditing, whileMarked } from './drawerState';

type Listeners = { onDeleted: (chatId: string) => void; onRemovedFromFolder: () => void };

export type DrawerActions = ReturnType<typeof useDrawerActions>;

/** The actions take the chat as a parameter, as the sheet that lists them has closed when they run. */
export function useDrawerActions(drawer: DrawerStore, listeners: Listeners) {
  const { text } = useCopy(getIosChatSurfacesCopy);
  const update = useUpdateChat().mutateAsync;
  const star = useToggleStar().mutateAsync;
  const remove = useDeleteChat().mutateAsync;
  // Use the latest listeners, as another chat may be open when a request ends.
  const latest = useRef(listeners);
  // Without a dependency list, this runs after each commit, so the ref follows every new pair of
  // listeners.
  useEffect(() => {
    latest.current = listeners;
  });

  async function submitRename({ id: chatId, title: before }: ChatRecord, form: NameForm) {
    // A second submit during the request would send the title again.
    if (form.isSaving) return;
    // Line breaks and repeated spaces become one space: “ Trip   plan ” is saved as “Trip plan”. A
    // title of spaces only becomes empty and is refused.
    const title = form.typed.replace(/\s+/g, ' ').trim();
    if (!title) {
      haptics.error();
      return showAlert(text('drawer.invalidTitle'), text('drawer.validChatTitle'));
    }
    // Without a change, no request is sent. The editor can be closed without a chat id here, as
    // nothing has been awaited since the submit.
    if (title === before) {
      form.discard();
      return endTitleEditing(drawer);
    }

    const rename = () => update({ chatId, updates: { title } });
    const request = form.save(rename, text('drawer.updateChatTitleFailed'));
    // A falsy result leaves the editor open. The id is needed because another title may be in the
    // editor by now.
    if (await whileMarked(drawer, 'renaming', chatId, request)) endTitleEditing(drawer, chatId);
  }

  async function deleteChat(chatId: string) {
    // The deletion has already started when the mark is set. The listener is only called after a
    // success, so a chat that couldn't be deleted isn't treated as gone.
    const request = whileMarked(drawer, 'deleting', chatId, remove(chatId));
    if (!(await reportOutcome(request, { failure: text('drawer.deleteChatFailed') }))) return;
    latest.current.onDeleted(chatId);
    endTitleEditing(drawer, chatId);
  }

  return {
    submitRename,
    startEditing({ id }: ChatRecord) {
      haptics.selection();
      patch(drawer, { editedId: id });
    },
    toggleStar({ id: chatId, is_starred }: ChatRecord) {
      const request = whileMarked(drawer, 'starring', chatId, star({ chatId, isStarred: !is_starred }));
      return reportOutcome(request, { success: 'lightImpact' });
    },
    async removeFromFolder({ id }: ChatRecord) {
      // Without a folder (`null`), the chat is taken out of its current one. This mark survives
      // `resetAfterClosing`, so the row stays busy if the drawer closes during the request.
      const request = whileMarked(drawer, 'unfiling', id, assignChatToFolder(id, null));
      if (await reportOutcome(request, { success: 'lightImpact' })) latest.current.onRemovedFromFolder();
    },
    askToDelete: ({ id }: ChatRecord) =>
      confirmDeletion(text('drawer.deleteChatTitle'), text('drawer.deleteChatBody'), () => deleteChat(id)),
  };
}
