/*
 * Tests AIModeList inside a SheetFrame by what its callbacks report. Each callback adds a line to
 * one story array, which the host and the test share, so an assertion checks the order of events
 * as well as the choice. The offered rows are read from the screen after signing in a user with
 * the models or policies of the case.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { queryClient } from '@/services/queryClient';
import { renderUi } from '@/testing/renderUi';
import { sentModel } from '@/testing/testModel';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { AIModeList } from './AIModeList';

beforeAll(prepareQueries);

function Host({ story }: { story: string[] }) {
  const [visible, setVisible] = useState(true);
  // Hides the sheet as well as recording the call, so that the list can really go before the
  // selector callback runs.
  const close = () => {
    story.push('closed');
    setVisible(false);
  };
  return (
    <SheetFrame visible={visible} onClose={close}>
      <AIModeList
        selectionType="exact_model"
        selectedModel="halden/swift-3"
        selectedMode="best"
        isAutoMode
        activePresetId="speech"
        onChoosePreset={(preset) => story.push(`armed ${preset?.id}`)}
        onSelectAuto={() => story.push('auto')}
        onAdvancedPress={() => story.push(`selector, list ${screen.queryByText('Deck') ? 'there' : 'gone'}`)}
        onClose={close}
      />
    </SheetFrame>
  );
}

/**
 * Clears the query cache first, or one case could see the data of the case before. The Custom row
 * exists only when the model is found, so waiting for it also waits for the models.
 */
async function open(options: object = {}) {
  queryClient.clear();
  const story: string[] = [];
  await renderUi(<Host story={story} />, { user: await signInNewUser(options) });
  return { story, custom: await screen.findByRole('button', { name: /^Custom/ }) };
}

/**
 * Builds one disabled feature gate for each name, so two names give two policies.
 */
const forbid = (...features: string[]) => ({
  enterprise: {
    policies: features.map((policy_key) => ({
      policy_type: 'feature_gate',
      policy_key,
      policy_value: { enabled: false },
    })),
  },
});

// Video goes both when its feature is forbidden and when the user's only model can't make it.
// Music is in the pattern so that an unwanted Music row would fail the comparison.
test.each([
  [{}, 'Image Video Speech Research Build Deck'],
  [{ models: [sentModel('halden/swift-3')] }, 'Image Speech Research Build Deck'],
  [forbid('image_generation', 'voice_mode'), 'Video Research Build Deck'],
  [forbid('video_generation', 'web_search'), 'Image Speech Build Deck'],
])('with %j it offers %s', async (options, rows) => {
  await open(options);
  const shown = screen.getAllByText(/^(Image|Video|Music|Speech|Research|Build|Deck)$/);
  expect(shown.map(({ props }) => props.children).join(' ')).toBe(rows);
});

// Pressing the active Speech row disarms it, and so does Auto. Null is recorded as "undefined"
// because of the optional chaining.
test.each([
  [/^Speech/, 'armed undefined'],
  [/^Deck/, 'armed deck'],
  ['Auto. Now using Thinking', 'armed undefined'],
])('with Speech active, %s leads to %s', async (name, armed) => {
  const { story } = await open();
  fireEvent.press(screen.getByRole('button', { name }));
  expect(story).toEqual(['auto', armed, 'closed']);
});

// The second press must add nothing to the story.
test('the selector opens once, after the list has closed', async () => {
  const { story, custom } = await open();
  fireEvent.press(custom);
  fireEvent.press(custom);
  await waitFor(() => expect(story).toEqual(['closed', 'selector, list gone']));
});
