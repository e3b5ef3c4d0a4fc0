// What the model of a voice call can search: the contexts and meetings selected by the user. The database calls a
// context a "project".

import type { Account } from '../core/accounts';
import type { Service } from '../core/service';
import { contexts } from '../records/contexts';
import { access } from '../records/knowledge/access';
import { documents } from '../records/knowledge/documents';
import { meetings } from '../records/meetings/meetings';
import type { LiveSession } from './gemini/liveSessions';

export const ALL_MEETINGS = '__all_meetings__';

type Source = { name: string; passages: string[] };

/** Leaves out contexts and meetings that the user may not read. */
export function readSources(
  service: Service,
  account: Account,
  { projectIds, meetingIds }: LiveSession['scope'],
) {
  const projects = contexts(service).projects.rows(
    (project) => projectIds.includes(project.id) && Boolean(access(service).accessOf(account, project)),
  );
  return {
    contexts: projects.map(
      ({ id, name }): Source => ({
        name,
        passages: documents(service)
          .documentsOf(id)
          .flatMap(({ text }) => text.split(/\n+/)),
      }),
    ),
    meetings: meetings(service)
      .meetingsOf(account.id)
      .filter(({ record }) => meetingIds.includes(record.id) || meetingIds.includes(ALL_MEETINGS))
      .map(
        ({ record, lines }): Source => ({
          name: record.title,
          passages: lines.map(({ content }) => content),
        }),
      ),
  };
}

export const describeSources = (sources: Source[]) =>
  sources.length > 0 ? `The user has selected: ${sources.map(({ name }) => name).join(', ')}.` : '';

/** Finds the passage that has the most words of the query. Words of fewer than five letters don't count. */
export function searchSources(sources: Source[], query: string) {
  const words = query.toLowerCase().match(/\p{L}{5,}/gu) ?? [];
  const [best] = sources
    .flatMap(({ name, passages }) =>
      passages.map((text) => ({
        name,
        text,
        hits: words.filter((word) => text.toLowerCase().includes(word)).length,
      })),
    )
    .filter(({ hits }) => hits > 0)
    .sort((one, other) => other.hits - one.hits);
  if (!best)
    return { status: 'insufficient_evidence', query, summary: 'I found nothing about that.', evidence: [] };
  return {
    status: 'ok',
    query,
    summary: `From ${best.name}: ${best.text}`,
    evidence: [{ source: best.name, text: best.text }],
  };
}
