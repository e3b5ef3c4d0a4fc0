/*
 * Mounts `SheetFade` and checks that its content is still hidden by the starting opacity of 0.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SheetFade } from './SheetFade';

test('the first frame is transparent', () => {
  render(
    <SheetFade>
      <Text>A question</Text>
    </SheetFade>,
  );
  expect(screen.getByText('A question')).not.toBeVisible();
});
