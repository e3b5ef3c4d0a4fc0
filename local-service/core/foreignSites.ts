import type { FastifyInstance, FastifyRequest } from 'fastify';
import { ServiceError } from './ServiceError';

const THIS_MACHINE = /^(localhost|.+\.localhost|127\.[\d.]+|\[::1\])$/;
const PRIVATE_NETWORK = /^(10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.|169\.254\.)[\d.]+$/;

const hostnameOf = (address: string) => (URL.canParse(address) ? new URL(address).hostname : '');

/**
 * Whether a sandboxed page, whose origin is "null", may load this: nothing below `/api`, `/backend` or `/local`, except
 * public pictures. This checks the route, not the requested address: "/%6cocal/mails" also leads to the route
 * "/local/mails".
 */
const isOpenToSandboxes = ({ method, routeOptions: { url: route = '' } }: FastifyRequest) =>
  ['GET', 'HEAD'].includes(method) &&
  (!/^\/(api|backend|local)\//.test(route) || route.startsWith('/backend/:region/storage/v1/object/public/'));

/**
 * Refuses requests from other websites that the developer visits, even if they have pointed their domain name to this
 * machine. They could sign in, as the password of the sample account is public.
 */
export function refuseForeignSites(app: FastifyInstance, isOpenToNetwork: boolean) {
  const isLocal = (address: string) => {
    const hostname = hostnameOf(address);
    return THIS_MACHINE.test(hostname) || (isOpenToNetwork && PRIVATE_NETWORK.test(hostname));
  };
  app.addHook('onRequest', async (request) => {
    const { host, origin } = request.headers;
    const isAllowed =
      isLocal(`http://${host}`) &&
      (origin === undefined || (origin === 'null' ? isOpenToSandboxes(request) : isLocal(origin)));
    if (!isAllowed) throw new ServiceError(403, 'foreign_site', 'Only pages of this machine are answered');
  });
}
