/*
 * Starts a chat from a project and reports progress and failure to the screen. What follows a
 * success is split in two: the updates of the chat data belong to the mutation, the move to the
 * chat to the single call.
 */
import { useMutation } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { invalidateChatLists } from '@/chat/data/chats';
import { showChat } from '@/chat/screen/data/showChat';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { showAttached } from './attachedProjects';
import { continueLibraryProject, type LibraryProject } from './libraryProjects';

export const CHAT_FAILED = 'The chat could not be opened. Please retry.';

/** Starts a chat with the project, and opens it unless the user has left the screen meanwhile. */
export function useOpenChat(project: Pick<LibraryProject, 'id' | 'title' | 'site'>) {
  const isStillHere = useIsStillActive(useIsFocused());
  const { mutate, isPending, isError, reset } = useMutation({
    mutationFn: () => continueLibraryProject(project.id),
    onSuccess(chatId) {
      // These run even if the component has unmounted, whereas a callback given to `mutate` is
      // then skipped.
      showAttached(chatId, project, true);
      invalidateChatLists();
    },
  });
  return {
    isOpening: isPending,
    hasFailed: isError,
    // While `isPending` is true, a press starts no second chat.
    open: () =>
      void (isPending || mutate(undefined, { onSuccess: (chatId) => isStillHere() && showChat({ chatId }) })),
    // Resets only after a failure, so a running request keeps its state.
    clearFailure: () => void (isError && reset()),
  };
}
