/*
 * Checks which texts the rename dialog confirms, and when it is locked. The dialog is rendered
 * without `typed`, so it manages the text itself, and the mocks record what reaches the caller.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderUi } from '@/testing/renderUi';
import { RenameDialog } from './RenameDialog';

const onConfirm = jest.fn();
const onCancel = jest.fn();
beforeEach(() => jest.clearAllMocks());

/**
 * The initial name ends in a space, so that the tests notice if only the typed text is trimmed
 * before the two are compared.
 */
const renderDialog = (props: Partial<ComponentProps<typeof RenameDialog>> = {}) =>
  renderUi(
    <RenameDialog
      visible
      title="Rename chat"
      initialValue="Planning "
      placeholder="Name"
      confirmLabel="Save"
      cancelLabel="Cancel"
      onConfirm={onConfirm}
      onCancel={onCancel}
      {...props}
    />,
  );
const field = () => screen.getByPlaceholderText('Name');
const save = () => screen.getByRole('button', { name: 'Save' });

// One blank text, two that equal the initial name once trimmed, and one of 19 characters, over the
// limit of 12.
test.each(['   ', 'Planning', ' Planning  ', 'Planning the summer'])(
  '"%s" can’t be confirmed as a new name',
  async (text) => {
    await renderDialog({ maxLength: 12 });
    fireEvent.changeText(field(), text);
    expect(field().props.value).toBe(text);
    // The return key doesn't go through the disabled button, so `confirm` has to check the text
    // itself.
    fireEvent(field(), 'submitEditing');
    fireEvent.press(save());
    expect(save()).toBeDisabled();
    expect(onConfirm).not.toHaveBeenCalled();
  },
);

test('a new name is confirmed without the spaces around it, by the button or the return key', async () => {
  await renderDialog();
  fireEvent.changeText(field(), '  Budget 2027 ');
  fireEvent.press(save());
  fireEvent(field(), 'submitEditing');
  // Two calls are expected because the dialog stays open until its caller hides it.
  expect(onConfirm.mock.calls).toEqual([['Budget 2027'], ['Budget 2027']]);
});

test('the return key confirms the corrected word', async () => {
  await renderDialog();
  // Both events share one `act`, as when the keyboard corrects a word on return. The handler
  // mustn't use the text from before the change, which is still the initial name.
  act(() => {
    fireEvent.changeText(field(), 'Trip tomorrow');
    fireEvent(field(), 'submitEditing');
  });
  expect(onConfirm).toHaveBeenCalledWith('Trip tomorrow');
});

test('while the name is being saved, the dialog is locked', async () => {
  await renderDialog({ saving: true });
  // Without `onLeave`, the backdrop also has the label "Cancel" and is open to screen readers, so
  // there can be several matches.
  for (const cancel of screen.getAllByRole('button', { name: 'Cancel' })) fireEvent.press(cancel);
  fireEvent.press(save());
  expect(onCancel).not.toHaveBeenCalled();
  expect(onConfirm).not.toHaveBeenCalled();
  expect(field().props.editable).toBe(false);
});

test('the initial text is selected until the user touches it', async () => {
  await renderDialog();
  fireEvent(field(), 'focus');
  expect(field().props.selectTextOnFocus).toBe(true);
  expect(field().props.selection).toBeUndefined();
  fireEvent(field(), 'touchStart');
  expect(field().props.selectTextOnFocus).toBe(false);
});
