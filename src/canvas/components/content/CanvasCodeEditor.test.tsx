/*
 * Checks both sides of the editor's size limit, with a small stateful parent that passes each edit
 * back as the `code` prop.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { renderUi } from '@/testing/renderUi';
import { CanvasCodeEditor } from './CanvasCodeEditor';

function Editor({ length }: { length: number }) {
  const [code, setCode] = useState('x'.repeat(length));
  return <CanvasCodeEditor code={code} isProse onCodeChange={setCode} />;
}

test('a document that is too large doesn’t open, but one that grows beyond the limit stays editable', async () => {
  const tooLarge = /too large/;
  await renderUi(<Editor length={200_001} />);
  expect(screen.getByText(tooLarge)).toBeOnTheScreen();

  // Exactly 200,000 characters still open. The later change to 200,001 passes the limit only after
  // an edit, so the field stays.
  screen.unmount();
  await renderUi(<Editor length={200_000} />);
  fireEvent.changeText(screen.getByLabelText('Code editor'), 'y'.repeat(200_001));
  expect(screen.getByLabelText('Code editor')).toBeOnTheScreen();
  expect(screen.queryByText(tooLarge)).toBeNull();
});
