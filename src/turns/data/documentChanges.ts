/** Tells open canvases that a turn has deleted or restored documents. `ids` are those of the documents' tabs. */
export type DocumentChange = { action: 'deleted' | 'restored'; ids: string[] };

type Listener = (change: DocumentChange) => void;

const listeners = new Set<Listener>();

export function publishDocumentChange(change: DocumentChange) {
  for (const listener of [...listeners]) listener(change);
}

export function subscribeDocumentChanges(listener: Listener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
