/*
 * Chooses a model in two places: in the effort menu, where picking Ballad 4 turns the effort into
 * a Custom one, and under the mode in Tools, where a model is found by search, made a favorite and
 * set to 10 seconds.
 */
import { fireEvent } from '@testing-library/react-native';
import { fill, find, openSignedIn, press, pressBack, see } from './kit/walk';

test('a user sets up a Custom effort, and reads about a model and chooses it', async () => {
  await openSignedIn();
  await press('Effort: Balanced');
  await press('Edit models');
  await press(/^Model: Auto/);
  await fill('Search models or options', 'ballad');
  await press('View details for Ballad 4');
  await press('Benchmarks', 'tab');
  await see('Lower is better');
  // Back must close only the details, because the next press needs the list below them.
  pressBack();
  await press('Ballad 4');
  await press('Use this setup');
  await find('button', 'Effort: Custom');

  await press('Tools');
  await press(/^Mode\b/);
  await press('Browse all models');
  await fill(/^Search all/, 'cinema');
  // `press` sends only a short press, so the long press that offers the favorites is fired at the
  // button directly.
  fireEvent(await find('button', 'Umbra Reel Cinema'), 'longPress');
  await press('Add Umbra Reel Cinema to favorites');
  await find('button', 'Remove Umbra Reel Cinema from favorites');
  await press('Select Umbra Reel Cinema');
  await press('10 seconds', 'radio');
  await see('Estimated generation time: 2-5 minutes');
});
