export type SocketListeners = {
  onOpen: () => void;
  /** Receives the text of each message, even of binary ones. */
  onMessage: (text: string) => void;
  onError: (message: string | undefined) => void;
  onClose: (code: number, reason: string) => void;
};

export type Socket = {
  isOpen: () => boolean;
  /** The number of bytes still to be sent. Phones always report 0. */
  bufferedAmount: () => number;
  /** Does nothing unless the socket is open. */
  send: (text: string) => void;
  /** No listener is called for this or afterwards. */
  close: () => void;
};

export function openSocket(url: string, { onOpen, onMessage, onError, onClose }: SocketListeners): Socket {
  const socket = new WebSocket(url);
  const decoder = new TextDecoder();
  const isOpen = () => socket.readyState === WebSocket.OPEN;

  // A Blob is read asynchronously, so the next text could overtake it.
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
