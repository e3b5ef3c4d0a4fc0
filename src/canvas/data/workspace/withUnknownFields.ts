import type { CanvasTab } from './canvasTabs';
import { type CanvasWorkspace, changeTabs } from './canvasWorkspace';

/** The fields of a tab that this app knows. Newer clients store others in the same draft. */
const OWN_FIELDS: Record<keyof CanvasTab, true> = {
  id: true,
  type: true,
  title: true,
  code: true,
  language: true,
  messageId: true,
  earlierMessageIds: true,
  token: true,
  sourceProjectId: true,
  previewUrl: true,
  previewVersion: true,
  workspaceProjectId: true,
  sitePages: true,
  documentBaseCode: true,
  delivery: true,
  updatedAt: true,
  given: true,
  handledEdit: true,
  handledEdits: true,
  isRewritten: true,
  madePages: true,
  archivedReason: true,
};

const isOwn = ([name]: [string, unknown]) => Object.hasOwn(OWN_FIELDS, name);

/** Adds the fields of other clients to the workspace and its tabs, from the latest known draft of the service. */
export function withUnknownFields(workspace: CanvasWorkspace, stored: CanvasWorkspace): CanvasWorkspace {
  const storedTabs = [...stored.tabs, ...stored.closedTabs];
  const addUnknownFields = (tab: CanvasTab) => {
    const latest = storedTabs.find(({ id }) => id === tab.id) ?? tab;
    const others = Object.entries(latest).filter((field) => !isOwn(field));
    return Object.fromEntries([...Object.entries(tab).filter(isOwn), ...others]) as CanvasTab;
  };
  return { ...stored, ...changeTabs(workspace, addUnknownFields) };
}
