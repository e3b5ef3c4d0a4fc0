/*
 * Provides Spanish for the profile photo and email settings, keyed by the English text. The {{p0}}
 * and {{p1}} markers must stay in the values; keys containing can't use a straight apostrophe,
 * which has to be kept to match the source.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

export default {
  SUPPORT: 'SOPORTE',
  'Profile photo': 'Foto de perfil',
  '{{p0}}, up to {{p1}}.': '{{p0}}, hasta {{p1}}.',
  Change: 'Cambiar',
  Remove: 'Quitar',
  EMAIL: 'CORREO',
  Verified: 'Verificado',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'El correo depende de tu acceso con {{p0}} y no se puede cambiar aquí.',
  "Email is tied to your account and can't be changed here.":
    'El correo está vinculado a tu cuenta y no se puede cambiar aquí.',
  'Image too large': 'Imagen demasiado grande',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Las fotos de perfil tienen un límite de {{p0}}. Elige una imagen más pequeña.',
} satisfies Translation<typeof settingsTexts>;
