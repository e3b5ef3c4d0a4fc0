/**
 * Any text may stand for an id, as an address brings it, but an id of one kind never for one of another.
 * Names that the service and stored documents use don't tell them apart: both of these are a `projectId`.
 */
type IdOf<Kind extends string> = string & { readonly idOf?: Kind };

/** Of documents and links that an answer may draw on. */
export type ContextId = IdOf<'context'>;

/** Of the files that an agent's turn has made. */
export type LibraryProjectId = IdOf<'library project'>;
