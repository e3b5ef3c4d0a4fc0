// Scripted replies of the simulated assistant in agent mode, in which it works with the user's connected apps.

import { pause, type Scene, say, sayExactly, send, tool } from '../script';

/**
 * Defines scenes that can be picked only in agent mode, as lists of steps that are performed in
 * order. Status events and tool calls show the work, and `say` adds the text around them. The
 * inbox scene divides its text with a marker into narration and final answer. The calendar scene
 * chooses its steps when it is picked, depending on whether the app is connected.
 */
const phase = (status: 'thinking' | 'analyzing' | 'planning' | 'responding', message: string) =>
  send({ type: 'agent_status', status, message });

/** The reply describes the work before this marker, and gives the final answer after it. */
const endOfNarration = sayExactly('[AGENT_NARRATION_END]');

/**
 * The first trigger word is the one that "help" shows. Whole words are matched, which is why
 * "mail" and "mails" are both listed. If a message contains words of two scenes, the earlier word
 * wins: "Connect my mail" leads to the calendar, because "connect" is at position 0 and "mail" at
 * 11. A word must not appear in two scenes of the same mode.
 */
const apps: Scene[] = [
  {
    triggerWords: ['inbox', 'mail', 'email', 'mails'],
    onlyIn: 'agent',
    description: 'work in a connected app, with a description of each step',
    title: 'What is new in the inbox',
    suggestions: ['Connect my calendar', 'Help'],
    script: [
      phase('planning', 'Deciding where to look'),
      pause(900),
      say('I’ll look through today’s unread mail and pick out what needs you.'),
      phase('analyzing', 'Reading your mail'),
      tool(
        'GMAIL_FETCH_EMAILS',
        { query: 'is:unread newer_than:1d' },
        {
          durationMs: 2200,
          startFields: {
            toolkit_slug: 'gmail',
            display_name: 'Gmail Fetch Emails',
            description: 'Unread since yesterday',
          },
          endFields: { output_summary: { headline: 'Found 14 unread mails', success: true } },
        },
      ),
      tool(
        'GMAIL_CREATE_EMAIL_DRAFT',
        { to: 'ines@harbour.test', subject: 'Re: Saturday' },
        {
          durationMs: 1500,
          startFields: { toolkit_slug: 'gmail', display_name: 'Gmail Create Email Draft' },
          endFields: {
            output_summary: {
              headline: 'Drafted a reply to Ines',
              success: true,
              links: [{ label: 'Re: Saturday', url: 'https://mail.example/drafts/1' }],
            },
          },
        },
      ),
      endOfNarration,
      phase('responding', ''),
      say(`
        Fourteen new mails, and two of them need you today:

        - **Ines** asks whether Saturday still stands. I left a draft that says yes.
        - **The harbour office** wants the mooring form by six o’clock. It needs your signature.

        The rest can wait; five of them are about the same cake.
      `),
    ],
  },
  {
    triggerWords: ['connect', 'calendar', 'slack', 'done'],
    onlyIn: 'agent',
    description: 'an app that you have to connect first',
    title: 'Connecting the calendar',
    // A function instead of a fixed list, because the steps depend on the state of the user's
    // connection at this moment.
    script(turn) {
      // Null means that the calendar is connected already. The first message thus gets the link,
      // and a later "done" picks this scene again and continues with the work.
      const auth_url = turn.connectLink('googlecalendar');
      // Both lists are built each time, but creating a step has no effect. Only the list chosen at
      // the end is performed, so the event that asks for a connection isn't sent to a connected
      // user.
      const ask = [
        send({
          type: 'auth_required',
          app_name: 'Google Calendar',
          auth_url,
          toolkit_slug: 'googlecalendar',
        }),
        say('I can’t see your calendar yet. Connect it once, and ask me again.'),
      ];
      const work = [
        tool(
          'GOOGLECALENDAR_FIND_EVENT',
          { day: 'Saturday' },
          { durationMs: 1200, startFields: { toolkit_slug: 'googlecalendar' } },
        ),
        say('Your calendar is connected. Saturday is free until the crew dinner at seven.'),
      ];
      // Both outcomes share the thinking phase and the pause of 800 ms.
      return [phase('thinking', ''), pause(800), ...(auth_url ? ask : work)];
    },
  },
  {
    triggerWords: ['summary', 'summarise', 'summarize'],
    onlyIn: 'agent',
    description: 'a long chat, whose earlier messages were summarised',
    title: 'Where we were',
    script: [
      send({ type: 'context_summary', summary: 'Maya plans a day on the islands with a crew of seven.' }),
      say('We were planning Saturday: seven people, three islands, and one boat with six life jackets.'),
    ],
  },
];

export default apps;
