/*
 * French text for the brand kit screen, covering its empty state, creation, deletion and section
 * summaries. Values are strings only, so {{name}} and {{count}} must remain for later
 * substitution.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The counters put the label before the number, as in 'Couleurs définies : 1' or 'Couleurs
 * définies : 4', so the wording needs no separate singular. The total of 5 in slotsFilled is fixed
 * text and has to follow the number of logo slots.
 */
export default {
  title: 'Kit de marque',
  loadFailed: 'Impossible de charger le kit de marque',
  emptyTitle: 'Pas encore de kit de marque',
  emptyBody: 'Ajoutez des logos, des couleurs, des polices et un ton que l’IA suivra.',
  create: 'Créer un kit de marque',
  defaultName: 'Marque {{name}}',
  createFailed: 'Impossible de créer le kit de marque',
  updateFailed: 'Impossible de mettre à jour le kit de marque',
  deleteQuestion: 'Supprimer ce kit de marque ?',
  deleteBody: 'Ses logos et ses paramètres seront définitivement perdus.',
  delete: 'Supprimer',
  deleteFailed: 'Impossible de supprimer le kit de marque',
  primaryLogo: 'Logo principal',
  overviewApplyHelp: 'Utilise vos logos et vos couleurs.',
  identitySummary: 'Nom et description',
  slotsFilled: 'Ajoutés : {{count}} sur 5',
  noColors: 'Aucune couleur',
  colorsConfigured: 'Couleurs définies : {{count}}',
  typographySummary: 'Polices des titres et du corps',
  noTone: 'Aucun ton',
  toneTraits: 'Traits du ton : {{count}}',
  deleteBrandKit: 'Supprimer le kit de marque',
} satisfies Translation<typeof getBrandKitScreenCopy>;
