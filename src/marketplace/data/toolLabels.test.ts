/*
 * Checks the readable labels of tool names and the app that a tool belongs to.
 */
import { formatToolName, toolkitOfTool } from './toolLabels';

test.each([
  ['GMAIL_SEND_EMAIL', 'Send Email (Gmail)'],
  ['COMPOSIO_SEARCH_TOOLS', 'Finding the right actions'],
  ['composio_get_tool_schemas', 'Checking how the action works'],
  ['COMPOSIO_CHECK_ACTIVE_CONNECTION', 'Check Active Connection'],
  ['gmail', 'gmail'],
])('%s becomes "%s"', (name, label) => {
  expect(formatToolName(name, 'en')).toBe(label);
});

test('finds a tool’s app, even if its name has an underscore', () => {
  expect(toolkitOfTool('GMAIL_SEND_EMAIL')).toBe('gmail');
  // Without the list of known apps, the name would be cut at its first underscore, which gives
  // "google".
  expect(toolkitOfTool('GOOGLE_MAPS_SEARCH', ['gmail', 'google_maps'])).toBe('google_maps');
});
