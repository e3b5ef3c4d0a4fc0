/*
 * French text for the sharing sheet: visibility, category, tags, attached context, publishing and
 * its errors. Fixed labels are strings, while entries that include a tag or a count are functions.
 */
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';
import type { getArtifactShareCopy } from '@/sharing/artifactShare.copy';

/**
 * Built once when the module loads and shared by both count labels below.
 */
const plural = pluralIn('fr');

export default {
  title: 'Partager la ressource',
  close: 'Fermer',
  visibility: 'Visibilité',
  unlisted: 'Non répertorié',
  anyoneWithLink: 'Toute personne ayant le lien',
  public: 'Public',
  discoverableByEveryone: 'Visible par tous',
  private: 'Privé',
  onlyYou: 'Vous uniquement',
  category: 'Catégorie',
  tags: 'Tags',
  addTag: 'Ajouter un tag',
  // The tag is inserted unchanged: 'design' gives 'Retirer design'.
  removeTag: (tag) => `Retirer ${tag}`,
  attachKnowledge: 'Joindre mes bases de connaissances et mes réunions',
  // The number is printed as is and plural only picks the noun, so 3 gives '3 contextes'.
  contextCount: (count) => `${count} ${plural(count, { one: 'contexte', other: 'contextes' })}`,
  // Follows the same pattern as contextCount: 2 gives '2 réunions'.
  meetingCount: (count) => `${count} ${plural(count, { one: 'réunion', other: 'réunions' })}`,
  publishAndGetLink: 'Publier et obtenir le lien',
  shareLink: 'Lien de partage',
  siteAddress: 'Adresse du site',
  copyLink: 'Copier le lien',
  copiedExclamation: 'Copié !',
  share: 'Partager',
  notAuthenticated: 'Vous devez vous connecter.',
  publishFailed: 'Impossible de publier la ressource. Veuillez réessayer.',
  networkError: 'Erreur réseau',
  updateVisibilityFailed: 'Impossible de modifier la visibilité.',
  updateCategoryFailed: 'Impossible de modifier la catégorie.',
  updateFailed: 'Impossible de mettre à jour la ressource',
} satisfies Translation<typeof getArtifactShareCopy>;
