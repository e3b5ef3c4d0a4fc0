import { ManageChatProjects } from '@/library/projects/components/ManageChatProjects';
import { ProjectPicker } from '@/library/projects/components/ProjectPicker';

/**
 * Lists all projects, with a `chatId` to attach one to that chat. If it `manages`, lists those that the chat already
 * has.
 */
export const LibraryProjectsScreen = ({ chatId, manages }: { chatId: string | null; manages: boolean }) =>
  chatId && manages ? <ManageChatProjects chatId={chatId} /> : <ProjectPicker chatId={chatId} />;
