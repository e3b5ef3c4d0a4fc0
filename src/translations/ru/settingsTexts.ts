/*
 * Russian text for the profile part of settings: the photo and its size limit, the email address,
 * and why that address cannot be edited.
 */
import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

/**
 * {{p0}} changes meaning between entries: it is the sign-in method in the email message but the
 * maximum size in the photo limit message.
 */
export default {
  SUPPORT: 'ПОДДЕРЖКА',
  'Profile photo': 'Фото профиля',
  '{{p0}}, up to {{p1}}.': '{{p0}}, до {{p1}}.',
  Change: 'Изменить',
  Remove: 'Убрать',
  EMAIL: 'ЭЛ. ПОЧТА',
  Verified: 'Подтверждено',
  "Email is managed by your {{p0}} sign-in and can't be changed here.":
    'Адрес почты связан со входом через {{p0}}, здесь его изменить нельзя.',
  "Email is tied to your account and can't be changed here.":
    'Адрес почты привязан к аккаунту, здесь его изменить нельзя.',
  'Image too large': 'Изображение слишком большое',
  'Profile photos are limited to {{p0}}. Please choose a smaller image.':
    'Максимальный размер фото профиля — {{p0}}. Выберите изображение поменьше.',
} satisfies Translation<typeof settingsTexts>;
