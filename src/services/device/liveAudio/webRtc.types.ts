export type PeerListener = {
  /** Receives each text from the data channel. */
  onMessage: (text: string) => void;
  onChannelOpen: () => void;
  /** Called when the other side's audio arrives, which plays by itself. */
  onTrack: () => void;
  onStateChange: (state: RTCPeerConnectionState) => void;
};

/** Sends and receives audio and texts. */
export type VoicePeer = {
  /** Resolves once all ICE candidates have been gathered. */
  offer: () => Promise<string>;
  acceptAnswer: (sdp: string) => Promise<void>;
  /** Does nothing unless the channel is open. */
  send: (text: string) => void;
  /** The levels of the sent and the received audio, from 0 to 1. */
  readLevels: () => Promise<{ input: number; output: number }>;
  setSpeakerEnabled: (isEnabled: boolean) => void;
  close: () => void;
};

export type PeerMicrophone = {
  setEnabled: (isEnabled: boolean) => void;
  /** May be called more than once. */
  stop: () => void;
  openPeer: (channelLabel: string, listener: PeerListener) => VoicePeer;
};

export type WebRtc = { requestMicrophone: () => Promise<PeerMicrophone> };

/** Returns null in a build or a browser without WebRTC. */
export type LoadWebRtc = () => WebRtc | null;
