/*
 * Bengali shell text, whose keys must match the Hindi table's.
 */
import type hindi from './shell.hi';

const texts: Record<keyof typeof hindi, string> = {
  'All your AI work in one place': 'আপনার সব AI কাজ এক জায়গায়',
};

export default texts;
