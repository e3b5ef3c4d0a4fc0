/*
 * Connects a call, its sources, its attachments and the persona choice to the sheets of the call
 * overlay. The parent decides through `open` which of the main sheets shows, while the persona
 * sheet follows a local flag and the voice sheet follows `persona.asksForVoice`. The settings
 * sheet raises that flag, and the pick then goes straight to `persona.pick`.
 */
import { type PropsWithChildren, useState } from 'react';
import { useStore } from '@/services/createStore';
import { lazySheet } from '@/ui/lazyPart';
import { PortalHost } from '@/ui/overlay/Portal';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { showUploadsRunning } from '@/voice/ui/data/callActions';
import type { CallAttachments } from '@/voice/ui/stores/callAttachments';
import { type CallSources, countSources, type SheetKind } from '../overlay/overlayProps';
import type { CallPersonaChoice } from '../overlay/useCallPersona';
import { MoreSheet } from './MoreSheet';

/**
 * The import stands inside a function, so loading this module doesn't load the sheet. The second
 * argument names the export to take from the loaded module. MoreSheet is imported directly
 * instead.
 */
const TranscriptSheet = lazySheet(() => import('./TranscriptSheet'), 'TranscriptSheet');
const CallSettingsSheet = lazySheet(() => import('./CallSettingsSheet'), 'CallSettingsSheet');
const CallSourcesSheet = lazySheet(() => import('./CallSourcesSheet'), 'CallSourcesSheet');
const VoiceFirstRunSheet = lazySheet(() => import('./VoiceFirstRunSheet'), 'VoiceFirstRunSheet');
const VoicePersonaSheet = lazySheet(
  () => import('@/voice/personas/components/VoicePersonaSheet'),
  'VoicePersonaSheet',
);

type Props = {
  call: LiveVoiceController;
  name: string;
  sources: CallSources;
  persona: CallPersonaChoice;
  attachments: CallAttachments;
  hasOpenChat: boolean;
  /**
   * Null hides the four main sheets. The persona and voice sheets don't depend on it.
   */
  open: SheetKind | null;
  onOpen: (kind: SheetKind) => void;
  onClose: () => void;
  onCompose: () => void;
};

/**
 * Shows one of four sheets at a time over its children. The sheets to choose a persona or the first call's voice open
 * on top.
 */
export function OverlaySheets(props: PropsWithChildren<Props>) {
  const { call, name, sources, persona, attachments, hasOpenChat, open, onOpen, onClose, onCompose } = props;
  // Kept apart from `open`, so the settings sheet stays where it is while the user picks a persona
  // above it, and closing the persona sheet leads back there.
  const [isPickingPersona, setPickingPersona] = useState(false);
  const voice = useStore(call, ({ settings }) => settings.voice);
  // Makes the voice sheet busy, so a second start can't be pressed while the first is still
  // connecting.
  const isConnecting = useStore(call, ({ connectionState }) => connectionState === 'connecting');
  // With `open` at 'settings', `sheet('settings')` gives `visible: true` and the other three get
  // false, so two of them can't show together. They share one `onClose`, which needs no kind.
  const sheet = (kind: SheetKind) => ({ visible: open === kind, onClose });

  return (
    <>
      <PortalHost>
        {props.children}
        <MoreSheet
          {...sheet('more')}
          {...{ call, name, hasOpenChat, onOpen, onCompose }}
          sourceCount={countSources(sources)}
        />
        <TranscriptSheet {...sheet('transcript')} call={call} name={name} />
        <CallSettingsSheet
          {...sheet('settings')}
          {...{ call, attachments }}
          personaName={persona.inUse?.name}
          onChoosePersona={() => setPickingPersona(true)}
          onChangeInstructions={persona.setInstructions}
        />
        <CallSourcesSheet {...sheet('context')} sources={sources} />
      </PortalHost>
      <VoicePersonaSheet
        visible={isPickingPersona}
        currentPersonaId={persona.inUse?.id ?? null}
        onSelectPersona={persona.pick}
        onClose={() => setPickingPersona(false)}
      />
      <VoiceFirstRunSheet
        visible={persona.asksForVoice}
        currentVoice={voice}
        busy={isConnecting}
        onStart={(chosen) =>
          attachments.isUploading() ? showUploadsRunning() : persona.startWithVoice(chosen)
        }
        onClose={persona.dismissVoiceQuestion}
      />
    </>
  );
}
