/**
 * A string that can't be confused with an id of another kind: the service calls both of these ids `projectId`. Plain
 * strings are accepted, because ids also come from URLs.
 */
type IdOf<Kind extends string> = string & { readonly idOf?: Kind };

/** Identifies a set of documents and links that replies may use. */
export type ContextId = IdOf<'context'>;

/** Identifies the files that an agent's turn has made. */
export type LibraryProjectId = IdOf<'library project'>;
