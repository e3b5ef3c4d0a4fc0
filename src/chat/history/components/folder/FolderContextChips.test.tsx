/*
 * Checks that `FolderContextChips` prefers the current record of a context to the copy saved with
 * the folder.
 */
import { screen } from '@testing-library/react-native';
import { readOwnContexts } from '@/contexts/data/ownContexts';
import { projectToSelectedProject } from '@/contexts/data/selectableContexts';
import { renderUi } from '@/testing/renderUi';
import { signInNewUser } from '@/testing/testUser';
import { FolderContextChips } from './FolderContextChips';

test('a folder’s contexts show their latest names and numbers of documents, not those that were saved with it', async () => {
  await signInNewUser({ contexts: true });
  const [context] = await readOwnContexts();
  if (!context) throw new Error('There is no context.');
  // Same context, but with a name and number that differ from the record, so showing the saved
  // copy fails the test.
  const saved = { ...projectToSelectedProject(context, false), name: 'Old name', documentCount: 99 };
  await renderUi(<FolderContextChips look="saved" contexts={[saved]} onRemove={() => {}} />);
  await screen.findByText(context.name);
  // The "saved" look shows the bare number, without a word.
  expect(screen.getByText(String(context.document_count))).toBeVisible();
});
