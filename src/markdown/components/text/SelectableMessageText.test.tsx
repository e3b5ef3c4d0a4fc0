/*
 * Renders a short reply and checks that its field is read-only and unfocused, and that its texts
 * and gaps come in the right order.
 */
import { screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { SelectableMessageText } from './SelectableMessageText';

type Tree = ReturnType<typeof screen.toJSON> | string;
/** Lists all texts. An empty line that serves as a gap becomes its height, such as "<12>". */
const runsOf = (tree: Tree | Tree[]): string[] => {
  if (tree === null) return [];
  if (typeof tree === 'string') return [tree];
  if (Array.isArray(tree)) return tree.flatMap(runsOf);
  const { children, props } = tree;
  // The style tells a gap from the plain line break that `Gap` draws before it.
  if (children?.join() === '\n' && props.style) return [`<${props.style.lineHeight}>`];
  return runsOf((children ?? []) as Tree[]);
};

test('shows a reply as one field that doesn’t take the focus', async () => {
  await renderUi(
    <SelectableMessageText markdown={'Hello *you*\n\n- one\n\n  3. two\n\n## Next\n\nThe end'} />,
  );

  const field = screen.getByLabelText('Select text');
  expect(field.props).toMatchObject({ editable: false, multiline: true, scrollEnabled: false });
  expect(field.props.autoFocus).toBeFalsy();
  // The gaps are 12 before the list, 7 between its items and 20 above the level 2 heading. The
  // nested item has depth 1, so six spaces precede its "3.".
  expect(runsOf(screen.toJSON()).join('')).toBe(
    'Hello you\n<12>   ·  one\n<7>      3.  two\n<20>Next\n<12>The end',
  );
});
