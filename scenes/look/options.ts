import { parseArgs } from 'node:util';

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
    },
  });
  const outs = positionals.filter((word) => word.endsWith('.png'));
  const routes = positionals.filter((word) => !word.endsWith('.png'));
  if (routes.length === 0) routes.push('/');
  if (outs.length !== 1 && outs.length !== routes.length) {
    throw new Error('Name one OUT.png, or one for each route. See npm run look -- --help.');
  }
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
