// Simulates public links to chats, with an optional password and expiry.

import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { html, page } from '../../core/page';
import { readFields, readNumber, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { conversations } from '../../records/conversations';
import { originOf } from '../../records/files';
import { memberships } from '../account/organisations';

/**
 * Both share routes name the chat by its id and need a session, while a visitor's route has only
 * the link's token and asks for none.
 */
type ChatRoute = { Params: { id: string } };
type LinkRoute = { Params: { token: string } };
type Share = { token: string; chatId: string; passwordHash: Buffer | null; expiresAt: number; views: number };

/**
 * The link's own token is the salt, so the same password on two links gives two different hashes.
 * The result is always 32 bytes long, which `timingSafeEqual` depends on: it throws when its
 * buffers differ in length.
 */
const hash = (password: string, salt: string) => scryptSync(password, salt, 32, { cost: 1024 });
/**
 * The exact moment of expiry already counts as expired, so a link made with 0 hours never opens.
 */
const isExpired = ({ expiresAt }: Share) => expiresAt <= Date.now();

const passwordForm = (wasWrong: boolean) =>
  page(
    'A shared chat',
    html`<p>${wasWrong ? 'That password is wrong.' : 'This link asks for a password.'}</p>
<form method="post"><label>Password <input type="password" name="password"></label><button>Open</button></form>`,
  );

const chatShares: Area = (app, service) => {
  const { chats, messages, requireChat } = conversations(service);
  const shares = service.memory.createMap<Share>();
  const sharesOf = (chatId: string) =>
    shares
      .values()
      .filter((share) => share.chatId === chatId)
      .reverse();

  const requestedChat = async (request: FastifyRequest<ChatRoute>) =>
    requireChat((await service.senders.requireSession(request)).account.id, request.params.id);

  // Tells the owner whether a password is set, but never sends its hash.
  const describe = (request: FastifyRequest, share: Share) => ({
    share_url: `${originOf(request)}/share/${share.token}`,
    view_count: share.views,
    fork_count: 0,
    has_password: share.passwordHash !== null,
    is_expired: isExpired(share),
    share_scope: 'public',
  });

  app.get<ChatRoute>('/api/chats/:id/share', async (request) => {
    const { id } = await requestedChat(request);
    return { shares: sharesOf(id).map((share) => describe(request, share)) };
  });

  app.post<ChatRoute>('/api/chats/:id/share', async (request, reply) => {
    const chat = await requestedChat(request);
    // An account without a membership has no restriction. The check runs before the share is
    // stored, so a refused request leaves no link behind.
    if (memberships(service).get(chat.user_id)?.restrict_public_sharing)
      throw new ServiceError(403, 'PUBLIC_SHARING_ENTERPRISE_BLOCKED', 'Public sharing is turned off');
    const { password, expires_in_hours } = readFields(request.body);
    const token = randomBytes(12).toString('hex');
    // With 2 hours, `expiresAt` is now plus 7,200,000 ms. With the fallback `Infinity` it stays
    // infinite, so `isExpired` is never true. An empty password gives a null hash and thus an open
    // link.
    const share = {
      token,
      chatId: chat.id,
      passwordHash: password ? hash(readText(password), token) : null,
      expiresAt: Date.now() + readNumber(expires_in_hours, Infinity) * 3_600_000,
      views: 0,
    };
    shares.set(token, share);
    return reply.code(201).send({ share: describe(request, share) });
  });

  async function show(request: FastifyRequest<LinkRoute>, reply: FastifyReply) {
    reply.type('text/html; charset=utf-8');
    const share = shares.get(request.params.token);
    // A share outlives its chat, so the chat is looked up on each visit, and a link whose chat is
    // gone gets the same 404 as an unknown one.
    const chat = chats.find(({ id }) => id === share?.chatId);
    if (!share || !chat || isExpired(share))
      return reply
        .code(404)
        .send(page('Not available', html`<p>This link has expired, or there is none.</p>`));

    // A first visit by GET has no body, so this is null and the form merely asks. A submitted
    // empty field gives an empty string, which is not null, so the form then says the password is
    // wrong.
    const password = new URLSearchParams(String(request.body ?? '')).get('password');
    if (share.passwordHash && !timingSafeEqual(share.passwordHash, hash(password ?? '', share.token)))
      return reply.code(401).send(passwordForm(password !== null));

    // Counted only once the link and password have passed, so the 404 page and the password form
    // leave the number alone.
    share.views += 1;
    const chatMessages = messages.rows(({ chat_id }) => chat_id === chat.id);
    return page(
      chat.title,
      html`<dl>${chatMessages.map(({ role, content }) => html`<dt>${role}</dt><dd>${content}</dd>`)}</dl>`,
    );
  }
  // The password form has no action and so posts to the address it is shown at, which is why one
  // handler takes both methods.
  app.route<LinkRoute>({ method: ['GET', 'POST'], url: '/share/:token', handler: show });
};

export default chatShares;
