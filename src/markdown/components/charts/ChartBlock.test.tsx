/*
 * Tests charts as a user or a screen reader meets them. Most tests write a spec into a fenced
 * chart block, render it through StableMarkdown and look for texts, roles and labels. The test of
 * incomplete JSON renders ChartBlock directly, because it has to control the streaming and the
 * fallback. The specs are variations of one shared object, whose type is replaced to reach the
 * different drawings.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { openLink } from '@/services/links/links';
import { renderUi } from '@/testing/renderUi';
import { StableMarkdown } from '../StableMarkdown';
import { ChartBlock } from './ChartBlock';

jest.mock('@/services/links/links', () => ({ openLink: jest.fn() }));

function show(chart: object) {
  const reply = `\`\`\`chart\n${JSON.stringify(chart)}\n\`\`\``;
  return renderUi(<StableMarkdown>{reply}</StableMarkdown>);
}

/**
 * The second series has no name, so that the fallback names are covered too.
 */
const trips = {
  type: 'bar',
  title: 'Trips',
  yLabel: 'Trips in kg',
  unit: 'kg',
  labels: ['Skerry', 'Lunna'],
  series: [{ name: 'Summer', data: [12_800, 0] }, { data: [-4, 9] }],
  sources: [{ label: 'Harbour office', url: 'https://harbour.example' }],
};

test('an incomplete chart shows a placeholder while it is arriving, and its code once the reply is complete', async () => {
  // Without its closing brace the JSON can't be parsed.
  const half = JSON.stringify(trips).slice(0, -1);
  const block = (isStreaming: boolean, code = half) => (
    <ChartBlock code={code} isStreaming={isStreaming} fallback={<Text>The code</Text>} />
  );
  const { rerender } = await renderUi(block(true));
  expect(screen.getByText('Preparing chart…')).toBeOnTheScreen();
  rerender(block(false));
  expect(screen.getByText('The code')).toBeOnTheScreen();
});

test('screen readers read bars with their values, so that they need no table', async () => {
  await show(trips);
  expect(await screen.findByRole('heading', { name: 'Trips' })).toBeOnTheScreen();
  expect(screen.getByText('Trips in kg')).toBeOnTheScreen();
  expect(screen.getByLabelText('Skerry: Summer 12.8k kg, -4 kg')).toBeOnTheScreen();
  expect(screen.getByText('Series 2')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Show data' })).toBeNull();

  fireEvent.press(screen.getByText('Harbour office'));
  expect(openLink).toHaveBeenCalledWith('https://harbour.example');
});

test('a pie shows percentages, unless its total is zero', async () => {
  // JSON.stringify drops keys that are undefined, so this pie arrives without sources.
  const pie = { ...trips, type: 'pie', yLabel: '', sources: undefined };
  await show({ ...pie, series: [{ data: [30, 10] }] });
  // 30 of 30 + 10 is 75%.
  expect(await screen.findByText('30 kg 75%')).toBeOnTheScreen();
  screen.unmount();
  await show({ ...pie, series: [{ data: [0, 0] }] });
  // The text must match exactly, so a percentage after the quantity would fail here.
  expect(await screen.findAllByText('0 kg')).toHaveLength(2);
});

test('exchange rates keep their decimals', async () => {
  await show({ ...trips, type: 'line', unit: undefined, series: [{ data: [1.0834, 1.0891] }] });
  fireEvent.press(await screen.findByRole('button', { name: 'Show data' }));
  expect(screen.getByText('1.0834')).toBeOnTheScreen();
});

test('a plot shows its values on demand', async () => {
  await show({ ...trips, type: 'line' });
  const toggle = await screen.findByRole('button', { name: 'Show data' });
  // No layout event is fired in these tests, so the plot keeps its width of 0 and draws no axis
  // labels. The label can therefore only come from the list of data.
  expect(screen.queryByText('Skerry')).toBeNull();
  fireEvent.press(toggle);
  expect(screen.getByText('Summer: 12.8k kg · -4 kg')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Hide data', expanded: true }));
  expect(screen.queryByText('Skerry')).toBeNull();
});
