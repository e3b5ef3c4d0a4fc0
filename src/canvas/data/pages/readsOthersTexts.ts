/**
 * Whether a page uses the user's contexts or meetings (`pageSdk.ts`). Other people have written or said much of these,
 * and a page usually shows the assistant's answer as HTML. So it could load a picture whose address contains the rest.
 */
export const readsOthersTexts = (code: string) =>
  /\bmarrowtide\b/.test(code) && /\b(?:contexts|meetings|listContexts|listMeetings)\b/.test(code);
