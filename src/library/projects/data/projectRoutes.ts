import { router } from 'expo-router';
import type { LibraryProjectId } from '@/services/ids';

export const openProjectFiles = (params: { projectId: LibraryProjectId; title?: string; open?: 'entry' }) =>
  router.push({ pathname: '/project-files', params });

/** The chat screen lies at the bottom of the stack: no second one is laid on top. */
export function showChat(chatId: string) {
  const chat = { pathname: '/', params: { chatId } } as const;
  if (router.canDismiss()) router.dismissTo(chat);
  else router.navigate(chat);
}
