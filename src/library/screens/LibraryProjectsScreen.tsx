import { ManageChatProjects } from '@/library/projects/components/ManageChatProjects';
import { ProjectPicker } from '@/library/projects/components/ProjectPicker';

/**
 * Lists all projects. With a `chatId`, it lists the projects that can be attached to the chat or, if it `manages`,
 * those that are.
 */
export const LibraryProjectsScreen = ({ chatId, manages }: { chatId: string | null; manages: boolean }) =>
  chatId && manages ? <ManageChatProjects chatId={chatId} /> : <ProjectPicker chatId={chatId} />;
