const { createHash } = require('node:crypto');
const { buildSync } = require('esbuild');
const upstream = require('@expo/metro-config/babel-transformer');

const page = `${__dirname}/../../src/features/notes/page`;

/** The note editor's page runs in a web view, so all of its code travels in the app as one text. */
const bundle = () =>
  buildSync({
    entryPoints: [`${page}/main.ts`],
    bundle: true,
    minify: true,
    write: false,
    format: 'iife',
    // The web view of Android 10: see `old-web-views.ts`.
    target: 'chrome74',
    charset: 'utf8',
  }).outputFiles[0].text;

module.exports = {
  ...upstream,
  /** Changes with the page's code, so that `metro.config.cjs` takes no older page from its cache. */
  pageDigest: () => createHash('sha256').update(bundle()).digest('hex'),
  transform: (file) =>
    upstream.transform(
      /[\\/]notes[\\/]page[\\/]script\.ts$/.test(file.filename)
        ? { ...file, src: `export const pageScript = ${JSON.stringify(bundle())};` }
        : file,
    ),
};
