/*
 * Maps English one-word voice descriptions to Hindi adjectives.
 */
import type { Translation } from '@/i18n/copy';
import type { getVoiceDescriptions } from '@/settings/voiceDescriptions.copy';

/**
 * Forms such as जोशीली and खरखरी are feminine to agree with आवाज़, the Hindi word for voice. Near
 * synonyms like Soft, Gentle and Smooth have different words so that voices can be told apart.
 */
export default {
  Bright: 'खिली हुई',
  Upbeat: 'उत्साही',
  Informative: 'जानकारी भरी',
  Firm: 'दृढ़',
  Excitable: 'जोशीली',
  Youthful: 'युवा',
  Breezy: 'हल्की-फुल्की',
  'Easy-going': 'सहज',
  Breathy: 'फुसफुसाती',
  Clear: 'साफ़',
  Smooth: 'मधुर',
  Gravelly: 'खरखरी',
  Soft: 'नरम',
  Even: 'संतुलित',
  Mature: 'परिपक्व',
  Forward: 'बेबाक',
  Friendly: 'दोस्ताना',
  Casual: 'अनौपचारिक',
  Gentle: 'कोमल',
  Lively: 'ज़िंदादिल',
  Knowledgeable: 'जानकार',
  Warm: 'आत्मीय',
} satisfies Translation<typeof getVoiceDescriptions>;
