import { ManageChatProjects } from '@/library/projects/components/ManageChatProjects';
import { ProjectPicker } from '@/library/projects/components/ProjectPicker';

/** All projects; with a chat, those to attach to it or those that it has. */
export const LibraryProjectsScreen = ({ chatId, manages }: { chatId: string | null; manages: boolean }) =>
  chatId && manages ? <ManageChatProjects chatId={chatId} /> : <ProjectPicker chatId={chatId} />;
