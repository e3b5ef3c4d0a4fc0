/*
 * French wording for the composer's attachment picker, held as one flat table whose property names
 * are the English texts themselves. It contains no code: markers such as {{p0}} stay in the
 * strings and are filled in outside this table. The satisfies clause checks the table against
 * composerTexts at compile time and adds nothing at run time.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Each marker must survive translation, though it may move: with 2 and 5, '{{p0}} of {{p1}}
 * attached' reads "Pièces jointes : 2 sur 5". Counts placed after a colon avoid a separate
 * singular wording. The last entry starts with a comma and a space because it continues a longer
 * line.
 */
export default {
  'Choose a source': 'Choisissez une source',
  'Every slot is full': 'Il n’y a plus de place',
  '1 photo': '1 photo',
  'Up to {{p0}}': 'Jusqu’à {{p0}}',
  'No slots left': 'Aucune place libre',
  '{{p0}} MB max': '{{p0}} Mo max.',
  'Take a photo now, crop before it attaches': 'Prenez une photo et recadrez-la avant de la joindre',
  'Pick images already on this device': 'Choisissez des images sur cet appareil',
  'Paste a copied image straight into the message': 'Collez une image copiée directement dans le message',
  '{{p0}} of {{p1}} attached': 'Pièces jointes : {{p0}} sur {{p1}}',
  '{{p0}} slots left': 'Places restantes : {{p0}}',
  'Remove one to add another': 'Retirez-en une pour en ajouter une autre',
  'Library image': 'Image de la Médiathèque',
  'Library file': 'Fichier de la Médiathèque',
  'No recipes found': 'Aucune recette trouvée',
  'Try a different search or browse all recipes':
    'Essayez une autre recherche ou parcourez toutes les recettes',
  General: 'Général',
  Projects: 'Projets',
  'Attach existing files and apps': 'Joignez des fichiers et des applis existants',
  ', {{p0}} meetings': ', {{p0}} réunions',
} satisfies Translation<typeof composerTexts>;
