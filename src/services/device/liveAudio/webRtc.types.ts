export type PeerListener = {
  /** A text of the data channel. */
  onMessage: (text: string) => void;
  onChannelOpen: () => void;
  /** The other side's sound has arrived, and plays by itself. */
  onTrack: () => void;
  onStateChange: (state: RTCPeerConnectionState) => void;
};

/** A connection with sound both ways, and one channel for texts. */
export type VoicePeer = {
  /** The whole offer, once all its candidates are gathered. None follows later. */
  offer: () => Promise<string>;
  acceptAnswer: (sdp: string) => Promise<void>;
  /** Nothing is sent while the channel isn't open. */
  send: (text: string) => void;
  /** From 0 to 1. */
  readLevels: () => Promise<{ input: number; output: number }>;
  setSpeakerEnabled: (isEnabled: boolean) => void;
  close: () => void;
};

export type PeerMicrophone = {
  setEnabled: (isEnabled: boolean) => void;
  /** Harmless a second time. */
  stop: () => void;
  openPeer: (channelLabel: string, listener: PeerListener) => VoicePeer;
};

export type WebRtc = { requestMicrophone: () => Promise<PeerMicrophone> };

/** Null in a build or a browser without WebRTC. */
export type LoadWebRtc = () => WebRtc | null;
