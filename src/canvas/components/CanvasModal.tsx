import { useEffect, useState } from 'react';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { canvasWindow } from '@/canvas/stores/openInCanvas';
import { onProjectCanvasRequest, type ProjectCanvasRequest } from '@/canvas/stores/projectRequests';
import { useStore } from '@/services/createStore';
import type { LibraryProjectId } from '@/services/ids';
import { lazyModule } from '@/services/lazyModule';
import { lazyPart } from '@/ui/lazyPart';
import { reportMissingCode } from '@/ui/newVersion';
import { useCanvas } from './CanvasProvider';

const CanvasWindow = lazyPart(() => import('./panel/CanvasWindow'), 'CanvasWindow');
const projectOpener = lazyModule(() => import('@/canvas/data/panel/openProjectEntry'));

/** Shows the current chat's canvas. Its code is only loaded when the canvas first opens. */
export function CanvasModal() {
  const canvas = useCanvas();
  return canvas && <ChatCanvasModal canvas={canvas} />;
}

function ChatCanvasModal({ canvas }: { canvas: CanvasController }) {
  const isOpen = useStore(canvas.state, ({ workspace }) => workspace.isOpen);
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen && !wasOpen) setWasOpen(true);
  // A project without an entry file that can be shown. The canvas lists its files instead.
  const [browsedProjectId, setBrowsedProjectId] = useState<string | null>(null);
  if (!isOpen && browsedProjectId !== null) setBrowsedProjectId(null);
  useEffect(
    () => onProjectCanvasRequest((request) => showProject(canvas, request, setBrowsedProjectId)),
    [canvas],
  );

  if (!wasOpen) return null;
  return (
    <CanvasWindow
      canvas={canvas}
      browsedProjectId={browsedProjectId}
      onLeaveProject={() => setBrowsedProjectId(null)}
    />
  );
}

async function showProject(
  canvas: CanvasController,
  request: ProjectCanvasRequest,
  browse: (projectId: LibraryProjectId | null) => void,
) {
  const isSameChat = () => canvas.state.snapshot().chatId === request.chatId;
  if (!isSameChat()) return;
  const code = await Promise.all([projectOpener.loadQuietly(), canvasWindow.loadQuietly()]).catch(
    reportMissingCode,
  );
  if (!code) return;
  const [{ openProjectEntry }] = code;
  const isOpened = await openProjectEntry(canvas, request);
  // The canvas can only open once its stored tabs are loaded. By then, another chat may be on screen.
  if (!(await canvas.loaded(request.chatId))) return;
  canvas.open();
  browse(isOpened ? null : request.projectId);
}
