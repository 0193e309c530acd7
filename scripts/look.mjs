import { inRoot, projectNode, run, stopOnFailure } from './lib/run.mjs';
import { prepareScenes } from './lib/scenes.mjs';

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

async function look() {
  const args = process.argv.slice(2);
  if (args.includes('--help')) return console.log(usage);
  const { code } = await run(projectNode(), [inRoot('scenes/look/main.ts'), ...args], {
    env: await prepareScenes(),
    cwd: process.env.INIT_CWD ?? process.cwd(),
    show: true,
  });
  process.exit(code);
}

look().catch(stopOnFailure);
