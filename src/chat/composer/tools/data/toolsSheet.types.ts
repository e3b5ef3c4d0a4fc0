import type { ReactNode } from 'react';
import type { PlanInterviewDepth } from '@/chat/composer/stores/interviewDepth';
import type {
  ScopeLists,
  SelectedMeeting,
  SelectedMeetingPerson,
  SelectedProject,
} from '@/chat/data/chatScope';

export type ToolsPage = 'root' | 'mode' | 'context' | 'recipes';

/** The sheet keeps no choice itself: each goes to its owner, and comes back in `scope`. */
export type ScopeChoice = {
  scope: ScopeLists;
  onToggleProject: (context: SelectedProject) => void;
  onToggleMeeting: (meeting: SelectedMeeting) => void;
  onTogglePerson: (person: SelectedMeetingPerson) => void;
  onClearAllContexts: () => void;
};

export type RecipeChoice = {
  /** At the press itself. The others are called once the sheet has gone. */
  onChoose: () => void;
  onSelectRecipe: (recipeId: string) => void;
  onBrowseRecipes: () => void;
};

/** What the next message is sent with. A setting that is absent has no row. */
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

/** Each is called once the sheet has gone. */
export type ToolsExits = {
  /** Absent while no file can be added. */
  onAttachPress?: () => void;
  onOpenProjects?: () => void;
  onOpenSkills: () => void;
  onOpenConnectedTools: () => void;
};

export type ComposerToolsSheetProps = {
  visible: boolean;
  onClose: () => void;
  initialView?: ToolsPage;
  /** What its user searches for without having touched it. */
  typedOn?: string;
  turn: TurnChoices;
  /** The content of the mode page. */
  modeList: ReactNode;
  sources: ScopeChoice;
  recipes: RecipeChoice;
  exits: ToolsExits;
};
