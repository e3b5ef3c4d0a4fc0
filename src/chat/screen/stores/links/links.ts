import { patch, type Stop } from '@/services/watchStores';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import type { CallPersona } from '@/voice/personas/stores/callPersona';
import type { ChatSession } from '../chatSession';
import type { LiveVoiceLink } from './liveVoiceLink';

/** What the machines ask of other features. Each is absent until its feature has plugged itself in. */
export type Links = {
  voice?: LiveVoiceLink;
  /** For the overlay and the bar, which show and steer the call itself. */
  call?: LiveVoiceController;
  callPersona?: CallPersona;
};

/** For an effect of the feature's slot: gives back how to unplug. */
export function plugIn<Name extends keyof Links>(
  chat: ChatSession,
  name: Name,
  link: NonNullable<Links[Name]>,
): Stop {
  patch(chat.links, { [name]: link });
  return () => {
    if (chat.links.snapshot()[name] === link) patch(chat.links, { [name]: undefined });
  };
}
