// Simulates the service's side of a WebRTC call on this machine.

import type { RTCDataChannel } from 'werift';
import { withNetworkDelay } from '../delays';
import { fromMuLaw, toMuLaw } from './muLaw';

export const SAMPLE_RATE = 8000;
const PACKET_MS = 20;
const PACKET_SAMPLES = (SAMPLE_RATE * PACKET_MS) / 1000;
/** One silent sample in the μ-law format. */
const SILENCE = 0xff;

type Listener = { onOpen: () => void; onSound: (pcm: Buffer) => void; onMessage: (text: string) => void };

/** Accepts the app's offer of a call. The returned `sdp` is the answer to the offer. */
export async function answerOffer(sdp: string, { onOpen, onSound, onMessage }: Listener) {
  const {
    RTCPeerConnection,
    MediaStreamTrack,
    RtpHeader,
    RtpPacket,
    usePCMU: muLawCodec,
  } = await import('werift');
  const connection = new RTCPeerConnection({
    codecs: { audio: [muLawCodec()] },
    iceServers: [],
    iceUseIpv4: false,
    iceUseIpv6: false,
    iceAdditionalHostAddresses: ['127.0.0.1'],
  });
  const outgoingTrack = new MediaStreamTrack({ kind: 'audio' });
  let dataChannel: RTCDataChannel | undefined;
  connection.onTrack.subscribe((track) =>
    track.onReceiveRtp.subscribe(withNetworkDelay(({ payload }) => onSound(fromMuLaw(payload)))),
  );
  connection.onDataChannel.subscribe((opened) => {
    if (opened.label !== 'oai-events') return;
    dataChannel = opened;
    onOpen();
    opened.onMessage.subscribe(withNetworkDelay((message) => onMessage(String(message))));
  });

  try {
    await connection.setRemoteDescription({ type: 'offer', sdp });
    connection.addTrack(outgoingTrack);
    // Otherwise the library would ask a public server for this machine's address, despite the options.
    for (const transport of connection.iceTransports) transport.connection.stunServer = undefined;
    await connection.setLocalDescription(await connection.createAnswer());
  } catch (error) {
    await connection.close();
    throw error;
  }

  let unsentSound = Buffer.alloc(0);
  let sentPackets = 0;
  const start = Date.now();
  // Sends all packets that are due, as timers may be late.
  const packetTimer = setInterval(() => {
    for (; sentPackets * PACKET_MS < Date.now() - start; sentPackets++) {
      const payload = Buffer.alloc(PACKET_SAMPLES, SILENCE);
      // Keeps the sound that doesn't fit into the packet.
      unsentSound = unsentSound.subarray(unsentSound.copy(payload));
      const header = new RtpHeader({
        sequenceNumber: sentPackets & 0xffff,
        timestamp: sentPackets * PACKET_SAMPLES,
        payloadType: 0,
      });
      if (connection.connectionState === 'connected') outgoingTrack.writeRtp(new RtpPacket(header, payload));
    }
  }, PACKET_MS);

  return {
    sdp: connection.localDescription?.sdp ?? '',
    isOpen: () => dataChannel?.readyState === 'open',
    send: withNetworkDelay((text: string) => {
      if (dataChannel?.readyState === 'open') dataChannel.send(text);
    }),
    play: withNetworkDelay((pcm: Buffer) => {
      unsentSound = Buffer.concat([unsentSound, toMuLaw(pcm)]);
    }),
    close() {
      clearInterval(packetTimer);
      void connection.close().catch(() => {});
    },
  };
}
