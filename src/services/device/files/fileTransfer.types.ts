export type FileToSend = {
  /** Of a file on this device. In a browser any address will do that gives the bytes. */
  uri: string;
  name: string;
  mimeType: string;
};

type Sending = { headers: Record<string, string>; signal?: AbortSignal };

/** Files go out from where they lie, without passing through the app's own memory. */
export type PostForm = (
  url: string,
  request: Sending & { method?: 'POST' | 'PUT'; fields: Record<string, string | FileToSend | undefined> },
) => Promise<Response>;

/** Sends the bytes and nothing else. */
export type PutFile = (url: string, request: Sending & { uri: string }) => Promise<Response>;
