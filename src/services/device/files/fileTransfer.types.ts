export type FileToSend = {
  /** The address of a file on this device. In browsers, it may also be any other that can be fetched. */
  uri: string;
  name: string;
  mimeType: string;
};

type RequestOptions = { headers: Record<string, string>; signal?: AbortSignal };

/** Sends a form. Its files are read from the disk and don't pass through JavaScript. */
export type PostForm = (
  url: string,
  request: RequestOptions & {
    method?: 'POST' | 'PUT';
    fields: Record<string, string | FileToSend | undefined>;
  },
) => Promise<Response>;

/** Sends the file's bytes as the request's body. */
export type PutFile = (url: string, request: RequestOptions & { uri: string }) => Promise<Response>;
