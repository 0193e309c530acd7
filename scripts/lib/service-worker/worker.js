// Keeps the app's own files in the browser, as an installed app has them on a phone.
// The build puts three constants before this: the `version`, its `files`, and the `startPage` of every route.

/* global version, files, startPage */

const keepFiles = async () => (await caches.open(version)).addAll(files);

async function deleteOlder() {
  for (const name of await caches.keys()) if (name !== version) await caches.delete(name);
}

const keptPage = () => new Response(startPage, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });

// What a proxy says when it can't reach the server.
const gatewayErrors = [502, 503, 504];
const mostWaitMs = 5000;

/** The server's page, or the kept one where the server is out of reach or too slow. */
async function answerPage(request) {
  const tooLate = new Promise((resolve) => setTimeout(resolve, mostWaitMs));
  const answer = await Promise.race([fetch(request).catch(() => undefined), tooLate]);
  return answer && !gatewayErrors.includes(answer.status) ? answer : keptPage();
}

const answerFile = async (request) => (await caches.match(request.url)) ?? fetch(request);

// An open tab would otherwise hold the new worker back for good.
self.addEventListener('install', (event) => event.waitUntil(keepFiles().then(() => self.skipWaiting())));
self.addEventListener('activate', (event) => event.waitUntil(deleteOlder().then(() => self.clients.claim())));

self.addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request;
  const { pathname } = new URL(url);
  if (method !== 'GET' || pathname.startsWith('/api/')) return;
  if (mode === 'navigate') event.respondWith(answerPage(event.request));
  else if (files.includes(pathname)) event.respondWith(answerFile(event.request));
});
