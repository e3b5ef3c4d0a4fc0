export type SocketListeners = {
  onOpen: () => void;
  /** A binary message comes as the text that it holds. */
  onMessage: (text: string) => void;
  onError: (message: string | undefined) => void;
  onClose: (code: number, reason: string) => void;
};

export type Socket = {
  isOpen: () => boolean;
  /** Bytes that have yet to go out. Phones don't tell: there it is 0. */
  bufferedAmount: () => number;
  /** Dropped unless the socket is open. */
  send: (text: string) => void;
  /** No listener hears of this close, nor of anything after it. */
  close: () => void;
};

/** A WebSocket for texts, whose messages arrive in their order. */
export function openSocket(url: string, { onOpen, onMessage, onError, onClose }: SocketListeners): Socket {
  const socket = new WebSocket(url);
  const decoder = new TextDecoder();
  const isOpen = () => socket.readyState === WebSocket.OPEN;

  // A blob would be read later, and be overtaken by the text after it.
  socket.binaryType = 'arraybuffer';
  socket.onopen = onOpen;
  socket.onmessage = ({ data }) => onMessage(typeof data === 'string' ? data : decoder.decode(data));
  socket.onerror = (event) => onError((event as { message?: string }).message);
  socket.onclose = ({ code, reason }) => onClose(code, reason ?? '');

  return {
    isOpen,
    bufferedAmount: () => socket.bufferedAmount ?? 0,
    send(text) {
      if (isOpen()) socket.send(text);
    },
    close() {
      Object.assign(socket, { onopen: null, onmessage: null, onerror: null, onclose: null });
      socket.close();
    },
  };
}
