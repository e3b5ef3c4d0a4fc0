/*
 * Bengali version of the shell's tagline, with its key checked against the Hindi table.
 */
import type hindi from '@/translations/hi/texts/shell';

const texts: Record<keyof typeof hindi, string> = {
  'All your AI work in one place': 'আপনার সব AI কাজ এক জায়গায়',
};

export default texts;
