/*
 * Holds the ready-made prompts from which an author can start a recipe, each with an icon, two
 * gradient colors and a category. The double braces in the prompts are plain text to TypeScript,
 * since only a dollar sign with a brace interpolates, and `extractVariables` later finds the
 * placeholders in them. A name that occurs several times, such as `slack_channel`, yields one
 * variable. Names may hold letters, digits and underscores, but a space or a hyphen would leave
 * the placeholder as ordinary text. The icons are components, unlike the `icon` of a draft, which
 * is text such as "sparkles".
 */
import Calendar from 'lucide-react-native/icons/calendar';
import Code from 'lucide-react-native/icons/code';
import FileText from 'lucide-react-native/icons/file-text';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import MessageSquare from 'lucide-react-native/icons/message-square';
import TrendingUp from 'lucide-react-native/icons/trending-up';

/**
 * Derived from the list, so a new template extends the type by itself. `as const` keeps ids and
 * categories as literal types and makes the arrays readonly; without it, `id` would be any string.
 * Renaming a placeholder can change its field, because the local analysis picks the type by name:
 * `number_of_names` becomes a number, `email_address` an email, and `business_description` and
 * `meeting_content` long texts, while `topic` and `code` are short texts. Backticks within a
 * prompt must stay escaped, as around the code in "code-reviewer", or they would end the string.
 */
export type RecipeTemplate = (typeof RECIPE_TEMPLATES)[number];

/** The prompts are in English for every language. Their names and descriptions are in `getIosSecondarySurfacesCopy`. */
export const RECIPE_TEMPLATES = [
  {
    id: 'blog-writer',
    icon: FileText,
    gradientColors: ['#8b5cf6', '#7c3aed'],
    categoryId: 'writing',
    prompt: `You are an expert content writer.

Write a {{length}} blog post about "{{topic}}" for {{audience}}.

Requirements:
- Tone: {{tone}}
- Open with a hook that says why the topic matters now
- Use clear subheadings and short paragraphs
- Support each main point with an example or a figure
- Close with a summary and one call to action

Search optimization:
- A title of at most 60 characters that holds the main keyword
- A meta description of 150 to 160 characters
- The main keyword within the first 100 words, and 3 to 5 times in all
- 2 or 3 suggestions for related articles to link to`,
  },
  {
    id: 'code-reviewer',
    icon: Code,
    gradientColors: ['#3b82f6', '#06b6d4'],
    categoryId: 'coding',
    prompt: `You are a senior software engineer.

Review this {{language}} code, with a focus on {{review_focus}}.

\`\`\`{{language}}
{{code}}
\`\`\`

## Summary
What the code does and how sound it is, in two or three sentences.

## Issues
- Critical: bugs and security holes
- Major: performance and design problems
- Minor: naming and style

## Recommendations
For each issue:
1. Where it is
2. Why it matters
3. How to fix it
4. How to test the fix

## Positive aspects
What is done well and should be kept.

## Refactored code
The improved version in full, with a comment at each change that isn't obvious.`,
  },
  {
    id: 'market-analyst',
    icon: TrendingUp,
    gradientColors: ['#06b6d4', '#14b8a6'],
    categoryId: 'business',
    prompt: `You are a senior market research analyst.

Analyze the {{industry}} industry, with a focus on {{specific_focus}}.

Target geography: {{region}}
Time horizon: {{time_horizon}}

## Executive summary
The three findings that matter most.

## Market overview
### Size and growth
### Segments and latest trends

## Competitive landscape
The top five competitors:
| Company | Market share | Strengths | Weaknesses |

## Opportunities and threats
### Opportunities
### Threats
Rate each risk as low, medium or high.

## Strategic recommendations
What to do first, and why.

## Data sources
Name every source, and mark estimates as such.`,
  },
  {
    id: 'brand-namer',
    icon: Lightbulb,
    gradientColors: ['#ec4899', '#f43f5e'],
    categoryId: 'creative',
    prompt: `You are the creative director of a branding agency.

Suggest {{number_of_names}} names for a {{business_type}}: {{business_description}}

Target audience: {{target_audience}}
Brand personality: {{brand_personality}}
Avoid resembling: {{competitors}}

Use this format for each name:

**Name**
- Pronunciation: how to say it
- Meaning: where it comes from and what it evokes
- Scores from 1 to 10: memorability, distinctiveness, fit
- Tagline: one short line
- Domain tip: an address that is likely to be free
- Visual concept: an idea for its mark and colors

Order the names from the safest to the most adventurous, and close with the one that you recommend.`,
  },
  {
    id: 'slack-email-agent',
    icon: MessageSquare,
    gradientColors: ['#f59e0b', '#f97316'],
    categoryId: 'agent',
    prompt: `Watch {{slack_channel}} in Slack and email me the messages that matter.

**Trigger:** new messages in {{slack_channel}}

**Keep a message when:**
- It contains one of these keywords: {{keywords}}
- It comes from {{important_users}}
- It has at least {{reaction_threshold}} reactions

**Email digest, sent through Gmail:**
- To: {{email_address}}
- Subject: [{{slack_channel}}] {{message_preview}}
- Body: author, time, full text and a summary of the thread
- Quick actions: links to open the message and to reply

**Frequency:** {{digest_frequency}}

**Rules:**
- Never send a message twice
- Group the messages of one thread
- Put urgent messages first, and mark them`,
  },
  {
    id: 'meeting-summarizer',
    icon: Calendar,
    gradientColors: ['#10b981', '#22c55e'],
    categoryId: 'writing',
    prompt: `Turn these meeting notes into a summary that people can act on.

**Meeting:** {{meeting_type}} of {{project_or_team}}
**Attendees:** {{attendees}}

**Raw notes:**
{{meeting_content}}

## Summary
The date, the duration and the key topic.

## Decisions
Each decision with its owner.

## Action items
| Task | Owner | Due date | Priority |

## Discussion highlights
The main arguments, and where people disagreed.

## Open questions
What remains unanswered, and who can answer it.

## Next steps
What happens before the next meeting.

## Short version
Three sentences to share with those who weren't there.`,
  },
] as const;
