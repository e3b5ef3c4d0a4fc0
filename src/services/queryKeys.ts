import type { ContextId, LibraryProjectId } from '@/services/ids';

const key = <const Key extends readonly unknown[]>(...parts: Key) => parts;

/** Most keys of React Query's cache. Invalidating a key also invalidates every key that begins with it. */
export const queryKeys = {
  // What the app loads first after a sign-in.
  userInit: key('user', 'init'),
  profile: key('user', 'profile'),
  chats: {
    all: key('chats'),
    list: () => key('chats', 'list'),
    detail: (chatId: string) => key('chats', 'detail', chatId),
    starred: () => key('chats', 'starred'),
    sidebar: () => key('chats', 'sidebar'),
    sidebarStarred: () => key('chats', 'sidebar', 'starred'),
    sidebarUnstarred: (pageSize: number) => key('chats', 'sidebar', 'unstarred', pageSize),
    sidebarCount: () => key('chats', 'sidebar', 'totalCount'),
    // The chats whose title matches a search, and their number.
    candidates: (...text: string[]) => key('chats', 'candidates', ...text),
    recent: (value: string | number) => key('chats', 'recent', value),
    folders: () => key('chats', 'folders'),
    folderDefaults: (folderId: string) => key('chats', 'folders', folderId, 'defaults'),
    inFolder: (folderId: string) => key('chats', 'folders', folderId, 'chats'),
  },
  /** From which other sites the user has allowed pictures to load: in a chat, in a project's files, or in all pages. */
  heldMedia: (chatId: string | null | undefined) => key('heldMedia', chatId),
  sentTexts: (chatId: string | null | undefined) => key('sentTexts', chatId),
  recipes: {
    all: key('recipes'),
    list: (filters: object = {}) => key('recipes', 'list', filters),
    infinite: (filters: object) => key('recipes', 'infinite', filters),
    detail: (recipeId: string) => key('recipes', 'detail', recipeId),
    mine: () => key('recipes', 'mine'),
    favorites: () => key('recipes', 'favorites'),
    welcome: () => key('recipes', 'welcome'),
  },
  /** The user's own contexts, and those shared with them. The service calls them projects. */
  projects: {
    all: key('projects'),
    list: () => key('projects', 'list'),
    detail: (projectId: ContextId) => key('projects', 'detail', projectId),
  },
  documents: {
    all: key('documents'),
    byProject: (projectId: ContextId) => key('documents', 'project', projectId),
  },
  /** Contexts as the community sees them, and their sharing. */
  contexts: {
    all: key('contexts'),
    community: (filters: object) => key('contexts', 'community', filters),
    communityAll: () => key('contexts', 'community'),
    equipped: () => key('contexts', 'equipped'),
    detail: (contextId: ContextId) => key('contexts', 'detail', contextId),
    invitations: () => key('contexts', 'invitations'),
    share: (contextId: ContextId) => key('context-share', contextId),
  },
  canvas: {
    snapshots: (chatId: string | null) => key('canvas', 'snapshots', chatId),
    projects: (chatId: string | null) => key('canvas', 'projects', chatId),
  },
  artifacts: {
    all: key('artifacts'),
    public: (filters: object) => key('artifacts', 'public', filters),
  },
  models: {
    all: key('models'),
    list: () => key('models', 'list'),
    favorites: () => key('models', 'favorites'),
    recent: () => key('models', 'recent'),
    information: (userId: string | undefined, modelId: string) => key('model-information', userId, modelId),
  },
  /** Which models write a reply, for each effort level. */
  harnessBench: {
    all: key('harness-bench'),
    level: (effort: string) => key('harness-bench', effort),
    draft: (userId: string | undefined, choices: object | null) =>
      key('harness-bench-draft', userId, choices),
  },
  meetings: {
    /** The first page, and the prefix of all pages. */
    list: key('meetings'),
    older: key('meetings', 'older'),
    detail: (meetingId: string) => key('meeting', meetingId),
    status: (meetingId: string) => key('meeting-status', meetingId),
    transcript: (meetingId: string) => key('meeting-transcript', meetingId),
  },
  calendar: { connection: key('calendar-connection'), events: key('calendar-events') },
  notifications: {
    feed: key('notifications', 'feed'),
    settings: (userId: string | undefined) => key('notifications', 'settings', userId),
  },
  voice: { personas: key('voice-personas'), config: key('live-voice', 'config') },
  library: {
    projectLists: key('library', 'projects'),
    projects: (search: string) => key('library', 'projects', search),
    /** The PDFs of a project that a reply delivered. */
    delivered: (chatId: string | null | undefined, urls: string[]) =>
      key('library', 'delivered', chatId, urls),
    files: (projectId: LibraryProjectId) => key('library', 'files', projectId),
    attached: (chatId: string) => key('library', 'attached', chatId),
    site: (workspaceId: string | null) => key('library', 'site', workspaceId),
  },
  gallery: {
    all: key('gallery'),
    infinite: (filters: object) => key('gallery', 'infinite', filters),
  },
} as const;
