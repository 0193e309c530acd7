import { html, raw } from 'hono/html';

type Content = ReturnType<typeof html>;

export const page = (title: string, content: Content) => html`<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="referrer" content="no-referrer">
<meta http-equiv="Content-Security-Policy" content="${raw(policy)}">
<title>${title} · TenvoLis</title>
<style>${raw(style)}</style>
</head>
<body><main><h1>${title}</h1>${content}</main></body>
</html>`;

/** No scripts. Only the form for a new password sends anything, and only to this server. */
const policy = "default-src 'none'; style-src 'unsafe-inline'; base-uri 'none'; form-action 'self'";

const style = `
:root { color-scheme: light dark; }
body { margin: 0; font: 17px/1.6 system-ui, sans-serif; color: #25282d; background: #f8f5f0; }
main { max-width: 38rem; margin: 0 auto; padding: 2.5rem 1.25rem; }
h1 { font-size: 1.6rem; } h2 { font-size: 1.15rem; }
input, button { font: inherit; padding: .6rem .8rem; border-radius: .6rem; border: 1px solid #cfc8be; }
button { background: #25282d; color: #fff; }
@media (prefers-color-scheme: dark) { body { color: #eee; background: #1b1c1f; } }`;
