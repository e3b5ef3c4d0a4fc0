import { fireEvent, screen } from '@testing-library/react-native';
import { projectPath, readOwnContexts } from '@/contexts/data/ownContexts';
import { callApi } from '@/services/callApi';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { ContextInstructionsCard } from './ContextInstructionsCard';

beforeEach(prepareQueries);

test('who adds one instruction too many, since a colleague was faster, hears that and sees them all', async () => {
  const user = await signInNewUser({ contexts: true });
  const [{ id } = { id: '' }] = await readOwnContexts();
  const stored = ['1', '2', '3', '4'];
  await callApi(projectPath(id), { method: 'PATCH', body: { instructions_list: [...stored, 'Theirs'] } });
  await renderUi(<ContextInstructionsCard canEdit contextId={id} instructions={stored} />, { user });
  fireEvent.press(screen.getByRole('button', { name: 'Instructions' }));
  fireEvent.press(screen.getByRole('button', { name: 'Add instruction' }));
  fireEvent.changeText(screen.getByLabelText('Instruction 5'), 'Mine');
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  expect(await screen.findByRole('alert')).toHaveTextContent(/too many instructions/);
  screen.getByDisplayValue('Mine');
  screen.getByDisplayValue('Theirs');
});
