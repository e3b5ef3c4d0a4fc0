/*
 * Runs lists of actions through `canvasReducer`, starting from the empty state, and compares the
 * workspace or the page that results. Small helpers build tabs and actions from one-letter ids, so
 * that a whole list of tabs can be written as a short string. The last two tests call the
 * functions that make a stored workspace valid and that keep a device's layout.
 */
import { type CanvasAction, canvasReducer, emptyCanvasState, type PageUse } from './canvasReducer';
import type { CanvasArtifact } from './canvasTabs';
import { createEmptyCanvasWorkspace, normalizeCanvasWorkspace } from './canvasWorkspace';
import { preserveCanvasLayout } from './compareWorkspaces';

/**
 * The id is also the title and the code, so an expected value shows which tab it came from. Fields
 * in `more` override these.
 */
const tab = (id: string, more?: Partial<CanvasArtifact>): CanvasArtifact => ({
  id,
  type: 'markdown',
  title: id,
  code: id,
  ...more,
});
const open = (id: string, more?: Partial<CanvasArtifact>): CanvasAction => ({
  type: 'OPEN_ARTIFACT',
  artifact: tab(id, more),
});
const close = (tabId: string): CanvasAction => ({ type: 'CLOSE_TAB', tabId });
const notice = (action: 'deleted' | 'restored', id: string): CanvasAction => ({
  type: 'DOCUMENT_CHANGE',
  change: { action, ids: [id] },
});
/**
 * All tests start from the same `emptyCanvasState`, so the reducer must return new objects: a
 * change to that object itself would reach the tests after it.
 */
const stateAfter = (actions: CanvasAction[]) => actions.reduce(canvasReducer, emptyCanvasState);
const after = (actions: CanvasAction[]) => stateAfter(actions).workspace;
const ids = (tabs: CanvasArtifact[]) => tabs.map(({ id }) => id).join('');
const each = (letters: string, action: (id: string) => CanvasAction) => [...letters].map((id) => action(id));
/**
 * Two tabs with these fields belong to the same message, which matters for the rule of one tab for
 * each type.
 */
const ofReply = { messageId: 'm' };

// After the actions come the open ids, the closed ids and the active id. Closed tabs are listed
// with the latest first, and the oldest drops out beyond five: closing g, b, c, d, e, f leaves
// `fedcb`. An edited tab is spared: closing a to g would leave `gfedc`, but since a was edited, it
// takes the place of c.
test.each<[string, CanvasAction[], string, string, string | null]>([
  ['a thirteenth tab closes the oldest', each('abcdefghijklm', open), 'bcdefghijklm', 'a', 'm'],
  [
    'five closed tabs stay, among them an older one that the user has edited',
    [...each('abcdefg', open), { type: 'UPDATE_CODE', tabId: 'a', code: 'mine' }, ...each('abcdefg', close)],
    '',
    'gfeda',
    null,
  ],
  [
    'a message has one tab of a type',
    [open('a', ofReply), open('b', { ...ofReply, type: 'html' }), open('c', ofReply)],
    'ab',
    '',
    'a',
  ],
  [
    'a document and its file share a tab',
    [open('harness-doc:c:d'), open('harness-file:c:p:docs/d.md')],
    'harness-doc:c:d',
    '',
    'harness-doc:c:d',
  ],
  [
    'a delivered document doesn’t share a tab with its message’s text',
    [open('harness-x', ofReply), open('a', ofReply)],
    'harness-xa',
    '',
    'a',
  ],
  ['a closed tab reopens at the end', [...each('ab', open), close('a'), open('a')], 'ba', '', 'a'],
  ['five closed tabs are kept', [...each('abcdefg', open), ...each('gbcdef', close)], 'a', 'fedcb', 'a'],
  [
    'a message’s tabs are kept when both are closed',
    [open('a', ofReply), open('b', { ...ofReply, type: 'svg' }), ...each('ab', close)],
    '',
    'ba',
    null,
  ],
  [
    'a deleted document stays away',
    [...each('abc', open), close('c'), notice('deleted', 'b'), notice('deleted', 'c'), open('b')],
    'a',
    '',
    'a',
  ],
  [
    'a restored document may be opened',
    [notice('deleted', 'a'), notice('restored', 'a'), open('a')],
    'a',
    '',
    'a',
  ],
])('%s', (_, actions, tabs, closedTabs, activeTabId) => {
  const workspace = after(actions);
  expect([ids(workspace.tabs), ids(workspace.closedTabs), workspace.activeTabId]).toEqual([
    tabs,
    closedTabs,
    activeTabId,
  ]);
  // Closed tabs don't count here: closing the last open tab also closes the canvas.
  expect(workspace.isOpen).toBe(tabs !== '');
});

test('a tab keeps its site until it is edited, or gets another one', () => {
  const site = open('a', { previewUrl: 'https://a.example' });
  // Starts again from the tab with its site for each action, so the cases don't build on each
  // other.
  const siteAfter = (action: CanvasAction) => after([site, action]).tabs[0];
  // With empty code, the action changes the title but neither the code nor the site, although its
  // `previewUrl` is null.
  expect(siteAfter(open('a', { code: '', title: 'New', previewUrl: null }))).toMatchObject({
    code: 'a',
    title: 'New',
    previewUrl: 'https://a.example',
  });
  expect(siteAfter(open('a'))?.previewUrl).toBe('https://a.example');
  // Here the action brings code, so null removes the site. In the case before, the field was
  // absent, and the site stayed.
  expect(siteAfter(open('a', { previewUrl: null }))?.previewUrl).toBeNull();
  expect(siteAfter({ type: 'UPDATE_CODE', tabId: 'a', code: 'x' })?.previewUrl).toBeNull();
});

test('a page in use ignores the changes of other devices, but shows the user’s own at once', () => {
  const use = (pageUse: PageUse): CanvasAction => ({ type: 'USE_PAGE', pageUse });
  const theirs: CanvasAction = { type: 'SET_WORKSPACE', workspace: after([open('a', { code: 'theirs' })]) };
  const mine: CanvasAction = { type: 'UPDATE_CODE', tabId: 'a', code: 'mine' };
  // The page starts from the code `a`. A result of `a` means that it holds on to this older code,
  // and null that it holds nothing back.
  const pageAfter = (...actions: CanvasAction[]) => stateAfter([open('a'), ...actions]).pageCode;
  expect(pageAfter(theirs)).toBeNull();
  // Going from `filledIn` to `entered` keeps the page in use, so the older code stays. With `none`
  // in the next case, it is released.
  expect(pageAfter(use('filledIn'), theirs, use('entered'))).toBe('a');
  expect(pageAfter(use('filledIn'), theirs, use('none'))).toBeNull();
  expect(pageAfter(use('filledIn'), theirs, mine)).toBeNull();
});

test.each<[string, CanvasAction[]]>([
  ['the assistant', [{ type: 'PRESENT_TAB', tabId: 'a' }]],
  ['the user', [{ type: 'OPEN' }]],
])('%s opens a document that was closed during editing, but not as source text', (_, reopen) => {
  // Closing happens while the source text is showing, so both the view and `editing` have
  // something to reset.
  const closed = stateAfter([open('a'), { type: 'TOGGLE_EDITING' }, { type: 'CLOSE' }]);
  expect(reopen.reduce(canvasReducer, closed)).toMatchObject({ viewMode: 'preview', editing: null });
});

test('a stored workspace is made valid, and keeps the fields of other clients', () => {
  const stored = {
    tabs: [
      tab('a', { ...ofReply, token: 't' }),
      { ...tab('b'), title: 1 },
      { ...tab('c', ofReply), pinned: true },
      tab('d'),
    ],
    closedTabs: [tab('c'), tab('e')],
    ...{ activeTabId: 'e', isOpen: 'true', deletedDocumentIds: ['d', 4] },
  };
  // Tab b goes because its title is a number, and d because it was deleted. Tabs a and c share a
  // message and a type, so they become one, with the id of c and the token of a. The closed c goes
  // because c is open. The active e is closed, so c takes its place, and the text `'true'` doesn't
  // count as open.
  expect(normalizeCanvasWorkspace(stored)).toEqual({
    tabs: [{ ...tab('c', { ...ofReply, token: 't' }), pinned: true }],
    closedTabs: [tab('e')],
    ...{ activeTabId: 'c', isOpen: false, isMaximized: false, deletedDocumentIds: ['d'] },
  });
  expect(normalizeCanvasWorkspace('nonsense')).toEqual(createEmptyCanvasWorkspace());
});

test('tabs that were closed on this device stay closed in the service’s newer workspace', () => {
  // The service has a, b and c open; this device has d open and a closed. The result follows the
  // service in its documents, so d is missing, and the device in keeping a closed.
  const laidOut = preserveCanvasLayout(after(each('abc', open)), after([...each('ad', open), close('a')]));
  expect([ids(laidOut.tabs), ids(laidOut.closedTabs), laidOut.activeTabId]).toEqual(['bc', 'a', 'b']);
});
