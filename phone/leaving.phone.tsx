/*
 * Takes one user through three unsaved forms (a new recipe, a speaker label and a meeting summary)
 * and leaves each by something that leads to the chat: opening live voice or running a recipe. The
 * form must ask first. Keep editing has to leave the typed text in place, and Discard has to let
 * the way to the chat go on. All parts share one app and one stack of screens, so each part waits
 * until nothing lies above the chat before the next begins.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { fetchMeetings } from '@/meetings/data/meetingsApi';
import { fetchRecipes } from '@/recipes/data/recipes';
import { device } from './kit/device';
import { until } from './kit/until';
import { fill, find, goTo, openSignedIn, press, see } from './kit/walk';

const ownRecipes = [{ title: 'Sum it up', prompt_template: 'Add up the week.' }];

const isAtChat = () => until('nothing above the chat', () => !router.canDismiss());

/**
 * Compares the value of the input itself, because the label alone would also match a form that
 * came back empty.
 */
const keeps = (label: string, text: string) =>
  until(`${text} in ${label}`, () =>
    screen
      .queryAllByLabelText(label)
      .find(({ type, props }) => String(type) === 'TextInput' && props.value === text),
  );

test('everything that opens the chat first asks about each unsaved form on the way', async () => {
  await openSignedIn({ user: { workspace: true, ownRecipes, callHears: ['A story, 999 words.'] } });

  await press('Live voice');
  await press(/is speaking\. Tap to interrupt$/);
  goTo('/recipe/edit/new');
  await fill('Prompt', 'Half a thought');
  await press('Open live voice');
  await see('Your changes to this recipe haven’t been saved.');
  await press('Keep editing');
  await keeps('Prompt', 'Half a thought');
  await press('Open live voice');
  await press('Discard');
  await isAtChat();
  await press('End voice session');

  const [meeting] = (await fetchMeetings()).meetings;
  const [recipe] = await fetchRecipes({ search: 'Sum it up' });
  // Opens the recipe on top of the unsaved form, so the way to the chat has to close both screens.
  const run = async () => {
    goTo(`/recipe/${recipe?.id}`);
    await press('Run recipe');
  };
  goTo(`/meeting/${meeting?.id}`);
  await press('Transcript', 'tab');
  await press(/^Edit speaker/);
  await fill('Speaker label for this meeting', 'Ash');
  await run();
  await see('What you changed in “Identify speaker” hasn’t been saved.');
  await press('Keep editing');
  await keeps('Speaker label for this meeting', 'Ash');

  // A link from outside opens its screen on top of the form, and Back returns to the form.
  act(() => void device.events.emit('link', { url: 'marrowtide:///meetings' }));
  await find('button', 'New meeting');
  await press('Back');
  // The link and Back must not have switched off the question: the second run is asked about as
  // well, and only Discard lets it through.
  await run();
  await press('Discard');
  await find('button', 'Remove recipe');
  await isAtChat();

  // The sheet and the screen below it would both ask about this text. The user is asked only once.
  goTo(`/meeting/${meeting?.id}`);
  await press(/^Edit summary/);
  await fill('Summary', 'Ropes first.');
  await run();
  await press('Discard');
  // A second question would hold the screens above the chat, and this wait would fail.
  await isAtChat();
});
