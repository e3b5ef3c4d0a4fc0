/*
 * Spanish texts for attaching material to a message, keyed by the English source: photos, library
 * items, recipes, projects and the remaining slots.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * {{p0}} and {{p1}} must keep their spelling in key and value: with 2 and 5, the attached count
 * reads '2 de 5 adjuntos'. 'Huecos libres: {{p0}}' puts the number last, so 1 and 3 share one
 * wording. The final entry starts with a comma and a space because it continues a preceding text.
 */
export default {
  'Choose a source': 'Elige un origen',
  'Every slot is full': 'No queda espacio',
  '1 photo': '1 foto',
  'Up to {{p0}}': 'Hasta {{p0}}',
  'No slots left': 'No quedan huecos',
  '{{p0}} MB max': '{{p0}} MB máx.',
  'Take a photo now, crop before it attaches': 'Haz una foto ahora y recórtala antes de adjuntarla',
  'Pick images already on this device': 'Elige imágenes de este dispositivo',
  'Paste a copied image straight into the message': 'Pega una imagen copiada directamente en el mensaje',
  '{{p0}} of {{p1}} attached': '{{p0}} de {{p1}} adjuntos',
  '{{p0}} slots left': 'Huecos libres: {{p0}}',
  'Remove one to add another': 'Quita uno para añadir otro',
  'Library image': 'Imagen de la biblioteca',
  'Library file': 'Archivo de la biblioteca',
  'No recipes found': 'No se encontraron recetas',
  'Try a different search or browse all recipes': 'Prueba otra búsqueda o explora todas las recetas',
  General: 'General',
  Projects: 'Proyectos',
  'Attach existing files and apps': 'Adjunta archivos y apps existentes',
  ', {{p0}} meetings': ', {{p0}} reuniones',
} satisfies Translation<typeof composerTexts>;
