import type { ReactNode } from 'react';
import type { PlanInterviewDepth } from '@/chat/composer/stores/interviewDepth';
import type {
  ScopeLists,
  SelectedMeeting,
  SelectedMeetingPerson,
  SelectedProject,
} from '@/chat/data/chatScope';

export type ToolsPage = 'root' | 'mode' | 'context' | 'recipes';

/** The sheet reports each change to its owner, who passes the new `scope`. */
export type ScopeChoice = {
  scope: ScopeLists;
  onToggleProject: (context: SelectedProject) => void;
  onToggleMeeting: (meeting: SelectedMeeting) => void;
  onTogglePerson: (person: SelectedMeetingPerson) => void;
  onClearAllContexts: () => void;
};

export type RecipeChoice = {
  /** Called when the user chooses something. The other two follow after the sheet has closed. */
  onChoose: () => void;
  onSelectRecipe: (recipeId: string) => void;
  onBrowseRecipes: () => void;
};

/** What the next message is sent with. A setting that is undefined has no row. */
export type TurnChoices = {
  isAgentMode: boolean;
  searchMode: 'auto' | 'quick' | 'research';
  researchFast: boolean;
  modeLabel: string;
  attachmentCount: number;
  skillCount: number;
  planDepth?: { value: PlanInterviewDepth; onChange: (depth: PlanInterviewDepth) => void };
  /** Whether short prompts for images and videos are expanded. */
  expansion?: { value: boolean; onChange: (isOn: boolean) => void };
};

/** These are called after the sheet has closed. */
export type ToolsDestinations = {
  /** Undefined while no file can be added. */
  onAttachPress?: () => void;
  onOpenProjects?: () => void;
  onOpenSkills: () => void;
  onOpenConnectedTools: () => void;
};

export type ComposerToolsSheetProps = {
  visible: boolean;
  onClose: () => void;
  initialView?: ToolsPage;
  /** What the user has typed after the "@" or "/" that opened the sheet. Its own search field takes precedence. */
  typedSearch?: string;
  turn: TurnChoices;
  modeList: ReactNode;
  sources: ScopeChoice;
  recipes: RecipeChoice;
  destinations: ToolsDestinations;
};
