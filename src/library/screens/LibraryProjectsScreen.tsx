import { ManageChatProjects } from '@/library/projects/components/ManageChatProjects';
import { ProjectPicker } from '@/library/projects/components/ProjectPicker';

/** Lists all projects. For a chat, lists those that it can attach or, if it `manages`, those that it has attached. */
export const LibraryProjectsScreen = ({ chatId, manages }: { chatId: string | null; manages: boolean }) =>
  chatId && manages ? <ManageChatProjects chatId={chatId} /> : <ProjectPicker chatId={chatId} />;
