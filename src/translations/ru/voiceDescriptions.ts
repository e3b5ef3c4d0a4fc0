/*
 * Translates short English descriptions of a voice into Russian.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * The adjectives are masculine singular, which agrees with 'голос', so a new entry should take
 * that form too; 'С придыханием' is a phrase that does not inflect.
 */
export default {
  Bright: 'Яркий',
  Upbeat: 'Бодрый',
  Informative: 'Информативный',
  Firm: 'Твёрдый',
  Excitable: 'Эмоциональный',
  Youthful: 'Юный',
  Breezy: 'Лёгкий',
  'Easy-going': 'Добродушный',
  Breathy: 'С придыханием',
  Clear: 'Чёткий',
  Smooth: 'Плавный',
  Gravelly: 'Хрипловатый',
  Soft: 'Мягкий',
  Even: 'Ровный',
  Mature: 'Зрелый',
  Forward: 'Напористый',
  Friendly: 'Дружелюбный',
  Casual: 'Непринуждённый',
  Gentle: 'Нежный',
  Lively: 'Живой',
  Knowledgeable: 'Знающий',
  Warm: 'Тёплый',
} satisfies Translation<typeof getVoiceDescriptions>;
