import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SheetFade } from './SheetFade';

test('the first frame of a window shows nothing of it', () => {
  render(
    <SheetFade>
      <Text>A question</Text>
    </SheetFade>,
  );
  expect(screen.getByText('A question')).not.toBeVisible();
});
