import { parseArgs } from 'node:util';

const usage = `npm run look -- ROUTE… OUT.png [options]

Opens each route of the app on a phone of its own and takes a picture.
A route can name a record of the demo data: "/tasks/{projects.Winter menu}".
With one OUT.png, all pictures stand side by side in it; with several, each route has its own.

  --as owner|member|guest|nobody   who is signed in (owner)
  --lang en,pl,tr                  one picture for each language (en)
  --scheme light,dark              one picture for each colour scheme (light); --dark is short for dark
  --width 390  --height 844        the size of the phone in points
  --wait TEXT                      waits until this text can be seen
  --do FILE.mjs                    runs its default export (page, { server }) before the picture
  --bare                           leaves out the names above the pictures
  --offline                        starts the app without a connection, with nobody signed in`;

export function readOptions(args: string[]) {
  const { values, positionals } = parseArgs({
    args,
    allowPositionals: true,
    options: {
      as: { type: 'string', default: 'owner' },
      lang: { type: 'string', default: 'en' },
      scheme: { type: 'string', default: 'light' },
      dark: { type: 'boolean', default: false },
      width: { type: 'string', default: '390' },
      height: { type: 'string', default: '844' },
      wait: { type: 'string' },
      do: { type: 'string' },
      bare: { type: 'boolean', default: false },
      offline: { type: 'boolean', default: false },
      help: { type: 'boolean', default: false },
    },
  });
  const outs = positionals.filter((word) => word.endsWith('.png'));
  const routes = positionals.filter((word) => !word.endsWith('.png'));
  if (routes.length === 0) routes.push('/');
  if (values.help || (outs.length !== 1 && outs.length !== routes.length)) throw new Error(usage);
  return {
    ...values,
    outs,
    width: Number(values.width),
    height: Number(values.height),
    views: routes.flatMap((route, index) =>
      values.lang.split(',').flatMap((lang) =>
        (values.dark ? 'dark' : values.scheme).split(',').map((scheme) => ({
          route,
          lang: lang as 'en' | 'pl' | 'tr',
          dark: scheme === 'dark',
          out: (outs[index] ?? outs[0]) as string,
        })),
      ),
    ),
  };
}

export type Options = ReturnType<typeof readOptions>;
export type View = Options['views'][number];
