import type { Server } from 'node:http';
import type { Socket } from 'node:net';
import { createSecureContext, TLSSocket } from 'node:tls';
import type { ServerType } from '@hono/node-server';
import type { MiddlewareHandler } from 'hono';
import type { Env } from './env.ts';

/** The first byte of a TLS connection; HTTP begins with a letter. */
const HANDSHAKE = 22;
/** For connections that say nothing. */
const IDLE_MS = 60_000;

/** Lets a server speak HTTPS too, at the same port. `pem` holds the certificate and its key. */
export function speakHttps(server: ServerType, pem: string): void {
  const secureContext = createSecureContext({ cert: pem, key: pem });
  const [speakHttp] = server.listeners('connection');
  server.removeAllListeners('connection');
  (server as Server).on('connection', (socket: Socket) => {
    socket.on('error', () => socket.destroy());
    socket.setTimeout(IDLE_MS, () => socket.destroy());
    socket.once('readable', () => {
      const first: Buffer | null = socket.read(1);
      if (!first) return socket.destroy();
      socket.unshift(first);
      socket.setTimeout(0);
      const isSecure = first[0] === HANDSHAKE;
      speakHttp?.call(server, isSecure ? new TLSSocket(socket, { isServer: true, secureContext }) : socket);
    });
  });
}

const isThisComputer = (host: string) => /^(localhost|127\.[\d.]+|\[::1\])$|\.localhost$/.test(host);

const portOf = ({ port, protocol }: URL) => Number(port || (protocol === 'https:' ? 443 : 80));

/**
 * Sends pages that another device asks for over plain HTTP to HTTPS: only there do browsers lend them a database, the
 * clipboard and more.
 */
export const toHttps =
  (env: Env): MiddlewareHandler =>
  async (c, next) => {
    const { httpsPort, publicUrl } = env;
    const url = new URL(c.req.url);
    // Another port is that of a proxy, which may speak HTTPS itself.
    const isDirect = [url, new URL(publicUrl)].every((each) => portOf(each) === httpsPort);
    if (!isDirect || url.protocol === 'https:' || isThisComputer(url.hostname)) return next();
    return c.redirect(`https://${url.hostname}:${httpsPort}${url.pathname}${url.search}`);
  };
