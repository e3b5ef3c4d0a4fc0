import type { FastifyInstance, FastifyRequest } from 'fastify';
import { ServiceError } from './ServiceError';

const THIS_MACHINE = /^(localhost|.+\.localhost|127\.[\d.]+|\[::1\])$/;
const PRIVATE_NETWORK = /^(10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.|169\.254\.)[\d.]+$/;

const hostnameOf = (address: string) => (URL.canParse(address) ? new URL(address).hostname : '');

/**
 * What a page in a sandbox loads, which has no origin: the app's files, such as script libraries, and pictures. The
 * route decides, since the address can be spelt in many ways: "/%6cocal/mails" leads to "/local/mails".
 */
const isOpenToSandboxes = ({ method, routeOptions: { url: route = '' } }: FastifyRequest) =>
  ['GET', 'HEAD'].includes(method) &&
  (!/^\/(api|backend|local)\//.test(route) || route.startsWith('/backend/:region/storage/v1/object/public/'));

/**
 * Refuses other sites that the developer visits: the ready account's password is known to everybody. A name that leads
 * here only by a site's own DNS counts as foreign too.
 */
export function refuseStrangers(app: FastifyInstance, isOpenToNetwork: boolean) {
  const isNear = (address: string) => {
    const hostname = hostnameOf(address);
    return THIS_MACHINE.test(hostname) || (isOpenToNetwork && PRIVATE_NETWORK.test(hostname));
  };
  app.addHook('onRequest', async (request) => {
    const { host, origin } = request.headers;
    const isAllowed =
      isNear(`http://${host}`) &&
      (origin === undefined || (origin === 'null' ? isOpenToSandboxes(request) : isNear(origin)));
    if (!isAllowed) throw new ServiceError(403, 'foreign_site', 'Only pages of this machine are answered');
  });
}
