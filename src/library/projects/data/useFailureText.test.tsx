/*
 * Checks which errors keep their own text: a `projectFailure` does, while a plain `TypeError`
 * gives way to the caller's fallback.
 */
import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { projectFailure } from './projectRequest';
import { useFailureText } from './useFailureText';

const FALLBACK = 'The project could not be renamed. Please retry.';
/**
 * A hook can only run while a component renders, so this one draws the result as text.
 */
const Failure = ({ error }: { error: unknown }) => <Text>{useFailureText()(error, FALLBACK)}</Text>;

test.each([
  [new TypeError('Failed to fetch'), FALLBACK],
  [projectFailure('Please sign in again.'), 'Please sign in again.'],
])('for %p, the user sees "%s"', async (error, text) => {
  await renderUi(<Failure error={error} />);
  screen.getByText(text);
});
