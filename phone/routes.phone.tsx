/*
 * Checks which modules the start of the app loads, and then that every route opens and shows its
 * data. The order matters: `require.cache` has to be read before another route is opened, because
 * that would load more code. `listRoutes` pairs each route with an address and a text, and its
 * keys are compared with the files in `src/app`, so a new route can't be forgotten. The last part
 * stacks sheets on top of each other and follows a redirect.
 */
import { screen, within } from '@testing-library/react-native';
import { type Href, router } from 'expo-router';
import { Platform } from 'react-native';
import { listLibraryProjects } from '@/library/projects/data/libraryProjects';
import { fetchMeetings } from '@/meetings/data/meetingsApi';
import { fetchRecipes } from '@/recipes/data/recipes';
import { callApi } from '@/services/callApi';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { findComposer } from './kit/composer';
import { until } from './kit/until';
import { goTo, keptClearOfStatusBar, openSignedIn, press, see } from './kit/walk';

/** The walks signIn and onboarding open these, which come before the chat. */
const BEFORE_THE_CHAT = ['(auth)/login', '(auth)/ai-consent', '(auth)/onboarding/index'];

/** Code that the home screen must not load: the canvas, the plans and Markdown, except for a few files. */
const AFTER_THE_HOME =
  /src\/(?:canvas\/(?!components\/CanvasProvider|data\/canvasDraftPrefix)|plans\/(?!data\/run\/(?:leftCancels|cancelPrefix))|markdown\/(?!data\/fencedCode))/;

/** Code that messages must not load either. */
const LOADED_LATER =
  /src\/(?:canvas\/(?:components\/\w+\/|editorPage|data\/(?:editor|pages|panel))|plans\/(?:components|stores)|voice\/(?:engine\/(?!session)\w+\/|gpt\/(?!isGpt)|ui\/components|orb)|recipes\/editor|brand-kit|markdown\/data\/math\/mathEngine)|node_modules\/(?:mathjax|@mathjax|katex|lowlight|react-native-webrtc)/;

/** Returns the address of each route, and a text that appears when its screen has loaded its data. */
async function listRoutes(): Promise<Record<string, [address: string, text: string | RegExp]>> {
  // The addresses need ids that exist, so they are looked up in the new user's data. If a lookup
  // finds nothing, the address contains `undefined`, and the walk fails later, while it waits for
  // that route's text.
  const [meeting] = (await fetchMeetings()).meetings;
  const [recipe] = await fetchRecipes({ search: 'Weekly harbour report' });
  const [project] = (await listLibraryProjects('', 0)).projects;
  // What the service calls projects here are the contexts, which serve both `/project/` and
  // `/context/`. The library's projects come from the call above and belong to `/project-files`.
  const { projects: contexts } = (await callApi(apiPath`projects`)) as {
    projects: { id: string; name: string }[];
  };
  const context = contexts.find(({ name }) => name === 'Harbour festival');
  const [chat] = (await supabase.from('chats').select('id').eq('title', 'A reply')).data ?? [];
  return {
    '(tabs)/marketplace': ['/marketplace', /^\d+ uses$/],
    '(tabs)/meetings': ['/meetings', 'Google Calendar'],
    'meeting/[id]': [`/meeting/${meeting?.id}`, 'Chat about this meeting'],
    '(tabs)/recipes': ['/recipes', 'Weekly harbour report'],
    'recipe/[id]': [`/recipe/${recipe?.id}`, 'Run recipe'],
    'recipe/edit/[id]': [`/recipe/edit/${recipe?.id}`, 'Edit your prompt'],
    '(tabs)/library': ['/library', /^\d+ items$/],
    'library-projects': ['/library-projects', /^Tap a project to open it/],
    'project-files': [`/project-files?projectId=${project?.id}`, /\.\w+$/],
    '(tabs)/projects': ['/projects', 'Harbour festival'],
    'project/[id]': [`/project/${context?.id}`, 'Discussion'],
    'context/[id]': [`/context/${context?.id}`, 'Open documents'],
    'context/[id]/brand-kit': [`/context/${context?.id}/brand-kit`, /^(?:No brand kit yet|Identity)$/],
    'artifact/[token]': ['/artifact/token', 'Open this artifact'],
    notifications: ['/notifications', 'Needs you'],
    'notification-settings': ['/notification-settings', 'Quiet hours'],
    'chat/[id]': [`/chat/${chat?.id}`, 'Ahoy there'],
    // All but the last of these routes only redirect.
    'discover-contexts': ['/discover-contexts', /^\d+ uses$/],
    '(tabs)/profile': ['/profile', 'Ahoy there'],
    'auth/composio/callback': ['/auth/composio/callback', 'Ahoy there'],
    '(tabs)/index': ['/', 'Ahoy there'],
  };
}

test('the home screen loads little code, and every route opens', async () => {
  await openSignedIn({ user: { workspace: true, history: { reply: 'Ahoy there' } } });
  await findComposer();
  const isForMessages = (file: string) => file.endsWith('ConversationMessages.tsx');
  // The code for messages may load later than the composer. Its place in the list marks where the
  // home screen's share ends, so it has to be there before the list is read.
  await until('the code for messages', () => Object.keys(require.cache).some(isForMessages));
  // Modules are listed in the order in which they were loaded.
  const evaluated = Object.keys(require.cache);
  // Keeps what was loaded before the messages. If their module were at index 900, this would be
  // the entries 0 to 899.
  const forTheHome = evaluated.slice(0, evaluated.findIndex(isForMessages));
  // Shows that the list really holds the home screen's modules. With an empty list, the next check
  // would pass without having checked anything.
  expect(forTheHome).toContainEqual(expect.stringContaining('ChatComposer.tsx'));
  expect(forTheHome.filter((file) => AFTER_THE_HOME.test(file))).toEqual([]);
  // Looks at the whole list, so it also covers what was loaded together with the messages.
  expect(evaluated.filter((file) => LOADED_LATER.test(file))).toEqual([]);

  const routes = await listRoutes();
  const files = require.context('../src/app', true, /\.tsx$/).keys();
  // Cuts `./` from the start and `.tsx` from the end, so `./(tabs)/library.tsx` becomes
  // `(tabs)/library`. Layouts and files with a plus sign in their name are left out.
  const screens = files.map((file) => file.slice(2, -4)).filter((name) => !/_layout|\+/.test(name));
  // Fails in both directions: for a screen without an entry, and for an entry whose file is gone.
  expect([...Object.keys(routes), ...BEFORE_THE_CHAT].sort()).toEqual(screens.sort());

  for (const [address, text] of Object.values(routes)) {
    goTo(address as Href);
    await see(text);
    // Closes what was opened on top, so that its text can't be mistaken for that of a later route.
    // A tab or a redirect can leave nothing to close, so this asks first.
    if (router.canDismiss()) router.dismissAll();
  }

  // On an iPhone, a screen on top of a sheet is a sheet as well, and can have sheets of its own.
  const [contextAddress] = routes['context/[id]'] ?? [];
  goTo(contextAddress as Href);
  await see('Open documents');
  goTo(`${contextAddress}/brand-kit` as Href);
  await see(/^(?:No brand kit yet|Identity)$/);
  // Opens the meeting as tapping a notification does.
  const [meetingAddress] = routes['meeting/[id]'] ?? [];
  goTo(meetingAddress as Href);
  await press('Transcript', 'tab');
  await press(/^Edit speaker/);
  // The native view is called either `RNSScreen` or `RNSModalScreen`, and the pattern accepts
  // both.
  const sheets = screen.UNSAFE_root.findAll(
    ({ type, props }) => /^RNS(?:Modal)?Screen$/.test(String(type)) && props.stackPresentation === 'modal',
  );
  expect(sheets).toHaveLength(3);
  // Looks only inside the last of the three sheets, so a form that appeared in a lower one
  // wouldn't count.
  const field = () => sheets[2] && within(sheets[2]).queryByLabelText('Speaker label for this meeting');
  await until('the form above the meeting', field);
  // On iOS, not one view in the three sheets may leave room for the status bar. On Android, at
  // least one has to.
  expect(sheets.flatMap(keptClearOfStatusBar).length > 0).toBe(Platform.OS === 'android');
  router.dismissAll();

  goTo('/discover-contexts');
  await see(/^\d+ uses$/);
  // The redirect must not put a second copy of the tabs on top of the first, which would leave
  // something to dismiss.
  await until('one set of tabs', () => !router.canDismiss());
});
