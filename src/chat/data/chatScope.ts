import type { ContextId } from '@/services/ids';
import { asFlag, asNumber, asRecords, asText } from '@/services/parse';

/** A context: documents and links that the assistant may use. The service calls it a project. */
export type SelectedProject = {
  id: ContextId;
  name: string;
  slug: string;
  icon: string;
  color: string;
  documentCount: number;
  isCommunity: boolean;
  creatorUsername: string | null;
};

export type SelectedMeeting = { id: string; title: string };

export type SelectedMeetingPerson = {
  id: string;
  /** Identifies the person across meetings. */
  clusterKey: string;
  displayName: string;
  primaryEmail: string | null;
  meetingCount: number;
  /** How sure the service is of this person: "strong", "mixed" or "weak". */
  evidenceLevel: string;
};

/** What the assistant may use. */
export type ScopeLists = {
  contexts: SelectedProject[];
  /** If the user has selected all meetings, just `ALL_MEETINGS_SENTINEL`. */
  meetings: SelectedMeeting[];
  people: SelectedMeetingPerson[];
};

/** What the assistant may use in one conversation. */
export type Scope = ScopeLists & {
  /** The contexts that a new chat has got from its folder, even if the user has removed them since. */
  folderDefaultKeys: string[];
  /**
   * "unset": the chat's stored scope will replace this one. "settled": only what changes in the stored one is taken
   * over. "edited": this one will be saved.
   */
  origin: 'unset' | 'settled' | 'edited';
};

export const NO_SCOPE: Scope = {
  contexts: [],
  meetings: [],
  people: [],
  folderDefaultKeys: [],
  origin: 'unset',
};

export const countScope = ({ contexts, meetings, people }: ScopeLists) =>
  contexts.length + meetings.length + people.length;

/** The scope as it is stored with a chat. A list that was never saved is null. */
export type ChatScope = {
  selected_projects: SelectedProject[] | null;
  selected_meetings: SelectedMeeting[] | null;
  selected_meeting_people: SelectedMeetingPerson[] | null;
};

export const readChatScope = (chat: Record<string, unknown>): ChatScope => ({
  selected_projects: orNull(chat.selected_projects, readSelectedProjects),
  selected_meetings: orNull(chat.selected_meetings, readSelectedMeetings),
  selected_meeting_people: orNull(chat.selected_meeting_people, readSelectedPeople),
});

export const writeChatScope = ({ contexts, meetings, people }: ScopeLists): ChatScope => ({
  selected_projects: contexts,
  selected_meetings: meetings,
  selected_meeting_people: people,
});

const orNull = <List>(value: unknown, read: (value: unknown) => List) =>
  Array.isArray(value) ? read(value) : null;

export const readSelectedProjects = (value: unknown): SelectedProject[] =>
  asRecords(value, (project) => ({
    id: asText(project.id) ?? '',
    name: asText(project.name) ?? '',
    slug: asText(project.slug) ?? '',
    icon: asText(project.icon) ?? '',
    color: asText(project.color) ?? '',
    documentCount: asNumber(project.documentCount) ?? 0,
    isCommunity: asFlag(project.isCommunity),
    creatorUsername: asText(project.creatorUsername),
  })).filter(({ id, name }) => id && name);

const readSelectedMeetings = (value: unknown): SelectedMeeting[] =>
  asRecords(value, (meeting) => ({
    id: asText(meeting.id) ?? '',
    title: asText(meeting.title) ?? '',
  })).filter(({ id, title }) => id && title);

const readSelectedPeople = (value: unknown): SelectedMeetingPerson[] =>
  asRecords(value, (person) => ({
    id: asText(person.id) ?? '',
    clusterKey: asText(person.clusterKey) ?? '',
    displayName: asText(person.displayName) ?? '',
    primaryEmail: asText(person.primaryEmail),
    meetingCount: asNumber(person.meetingCount) ?? 0,
    evidenceLevel: asText(person.evidenceLevel) ?? '',
  })).filter(({ id, displayName }) => id && displayName);

export const ALL_MEETINGS_ID = '__all_meetings__';

export const ALL_MEETINGS_SENTINEL: SelectedMeeting = { id: ALL_MEETINGS_ID, title: 'All Meetings' };

/** A context of the user and one of the community may have the same id. */
export const makeSelectedProjectKey = ({ id, isCommunity }: Pick<SelectedProject, 'id' | 'isCommunity'>) =>
  `${isCommunity ? 'community' : 'personal'}:${id}`;

export const withoutFolderDefaults = (contexts: SelectedProject[], { folderDefaultKeys }: Scope) =>
  contexts.filter((context) => !folderDefaultKeys.includes(makeSelectedProjectKey(context)));
