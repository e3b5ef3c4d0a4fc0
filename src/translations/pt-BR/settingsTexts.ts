/*
 * Supplies Brazilian Portuguese for the profile photo and email settings, looked up by English
 * source text.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * Tokens such as {{p0}} and {{p1}} stay exactly as in the key, since they mark where runtime
 * values go; a translation may move them but not rename them.
 */
export default {
  SUPPORT: 'SUPORTE',
  'Profile photo': 'Foto do perfil',
  '{{p0}}, up to {{p1}}.': '{{p0}}, até {{p1}}.',
  Change: 'Alterar',
  Remove: 'Remover',
  EMAIL: 'E-MAIL',
  Verified: 'Verificado',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'O e-mail é gerenciado pelo seu login com {{p0}} e não pode ser alterado aqui.',
  "Email is tied to your account and can't be changed here.":
    'O e-mail está vinculado à sua conta e não pode ser alterado aqui.',
  'Image too large': 'Imagem grande demais',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'As fotos de perfil têm limite de {{p0}}. Escolha uma imagem menor.',
} satisfies Translation<typeof settingsTexts>;
