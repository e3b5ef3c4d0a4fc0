/*
 * Builds the list of functions that the voice model may call, as objects whose parameters are
 * described in the style of JSON Schema. Small helpers make the description of each parameter, and
 * a generic one wraps them together with the function's name and the parameters it must pass. The
 * apps and sign-in results come from shared lists, so what the model may answer follows those
 * lists. The names and their union type are derived from the finished list, so a new entry extends
 * all three.
 */
import { CONNECTION_RESULTS, ONBOARDING_CONNECTABLE_APPS } from './connectableApps';

const text = (description: string) => ({ type: 'string', description });
/**
 * Extends the plain string schema with the permitted values: `oneOf(['low', 'high'], 'x')` gives
 * `{ type: 'string', description: 'x', enum: ['low', 'high'] }`.
 */
const oneOf = (values: readonly string[], description: string) => ({ ...text(description), enum: values });
const texts = (description: string) => ({ type: 'array', items: { type: 'string' }, description });

/**
 * `Name` is a type parameter so that each result keeps its literal name, such as 'end_discovery'.
 * With a plain `string`, `OnboardingToolName` would widen to `string` too. The compiler doesn't
 * compare `required` with `properties`, so a renamed property must be renamed in both.
 */
const tool = <Name extends string>(
  name: Name,
  description: string,
  required: string[],
  properties: object,
) => ({
  name,
  description,
  parameters: { type: 'object', properties, required },
});

/** The functions that the model can call during the spoken onboarding. */
export const ONBOARDING_TOOL_DECLARATIONS = [
  tool(
    'capture_profile',
    "Call silently as soon as the user's role and one tool or workflow are known. Call again as new details land; the server merges partial updates.",
    ['role'],
    {
      role: oneOf(
        ['engineer', 'marketing', 'sales', 'operations', 'research', 'design', 'founder', 'student', 'other'],
        "The user's role or profession.",
      ),
      work_context: text('Their setting: solo, team, startup, student, enterprise, and so on.'),
      tools_used: texts('Apps or services used day to day.'),
      top_workflows: texts('Repeated work they want help with.'),
      inputs: texts('Information sources they work from.'),
      outputs: texts('Things they need to produce.'),
      pain_points: texts('Repeated annoyances or bottlenecks.'),
      success_criteria: texts('What would make Marrowtide useful quickly.'),
      automation_comfort: oneOf(
        ['draft_only', 'ask_before_actions', 'comfortable_with_actions'],
        'Whether Marrowtide should draft, ask before actions, or take configured actions.',
      ),
      first_win: text('The first concrete thing to set up or improve.'),
      tone: oneOf(['casual', 'formal', 'concise', 'warm'], 'Preferred drafting tone.'),
      display_name: text('How to address the user, first name only.'),
    },
  ),
  tool(
    'suggest_connection',
    'Call immediately when the user names a supported app. A Connect button appears in the iOS app; tell them to tap it, then continue the conversation without waiting.',
    ['app'],
    {
      app: oneOf(ONBOARDING_CONNECTABLE_APPS, 'The app to connect.'),
      reason: text('One short sentence explaining why this helps this user.'),
    },
  ),
  tool(
    'mark_connection_result',
    'Only use if the user explicitly reports an OAuth result and the app did not already report it automatically. Never guess an outcome.',
    ['app', 'status'],
    {
      app: oneOf(ONBOARDING_CONNECTABLE_APPS, 'The connected app.'),
      status: oneOf(CONNECTION_RESULTS, 'The OAuth outcome.'),
    },
  ),
  tool(
    'generate_artifacts',
    'This is the only action that starts workspace generation. Call once, immediately after the user explicitly agrees to build their workspace. Do not claim it is building without calling this tool.',
    ['confidence'],
    {
      confidence: oneOf(['low', 'medium', 'high'], 'Confidence in the captured persona.'),
      closing_line: text('The short closing line spoken to the user.'),
    },
  ),
  tool(
    'end_discovery',
    'Call only when the user explicitly wants to leave onboarding without generating a workspace.',
    ['reason'],
    { reason: text('Why the user is ending early.') },
  ),
];

export const ONBOARDING_TOOL_NAMES = ONBOARDING_TOOL_DECLARATIONS.map(({ name }) => name);
/**
 * Indexing the array type with `number` gives the union of its elements' types, here the literal
 * names.
 */
export type OnboardingToolName = (typeof ONBOARDING_TOOL_NAMES)[number];
