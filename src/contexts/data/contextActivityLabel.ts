/** Each text with the service's action types that it describes. */
const LABELS = {
  'added a document': ['document_added', 'document.added'],
  'removed a document': ['document_removed', 'document.removed'],
  'updated a document': ['document_updated'],
  'edited a document': ['document.edited'],
  'reprocessed a document': ['document.reprocessed'],
  'added an instruction': ['instruction_added'],
  'updated instructions': ['instruction_updated'],
  commented: ['comment_added'],
  'resolved a discussion': ['comment_resolved'],
  'reopened a discussion': ['comment_reopened'],
  'proposed a contribution': ['suggestion_created'],
  'accepted a contribution': ['suggestion_accepted'],
  'declined a contribution': ['suggestion_rejected'],
  'answered a knowledge gap': ['gap_answered'],
  'dismissed a knowledge gap': ['gap_dismissed'],
  'reopened a knowledge gap': ['gap_reopened'],
  'changed sharing settings': ['visibility_changed', 'share.visibility_changed'],
  'shared the context': ['share_added'],
  "removed someone's access": ['share_removed'],
  'added a collaborator': ['collaborator_added', 'share.collaborator_added', 'collaborator.added'],
  'invited a collaborator': ['collaborator.invited'],
  'removed a collaborator': [
    'collaborator_removed',
    'share.collaborator_revoked',
    'collaborator.revoked',
    'collaborator.unlinked',
  ],
  "changed a collaborator's role": ['share.collaborator_role_changed'],
  'published the context': ['context_published'],
  'updated the context': ['project.updated'],
  'changed access settings': ['access.updated'],
  'changed link access': ['share.link_role_changed'],
  'requested a file': ['file_request_created'],
};

/** Returns an English text, whatever the interface's language is. */
export const contextActivityLabel = (actionType: string) =>
  Object.entries(LABELS).find(([, types]) => types.includes(actionType))?.[0] ??
  actionType
    .replace(/[_.]+/g, ' ')
    .trim()
    .toLowerCase()
    .replace(/\bproject\b/g, 'context');
