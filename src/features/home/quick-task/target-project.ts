import { referenceId } from '@/data/identity';
import type { Id, Project } from '@/data/records';
import type { Language } from '@/i18n/language';
import { lowerIn } from '@/i18n/letter-case';
import { nameOf } from '../content/home-content';
import { capitalized, type QuickTaskParse } from './parse-quick-task';

export type QuickTaskTarget = { project: Project | null; newProjectName: string | null };

/** The project for a new task, or the name of the one that must be created for it. */
export function targetOf(
  { tag }: Pick<QuickTaskParse, 'tag'>,
  projects: readonly Project[],
  chosenId: Id | null,
  defaultName: string,
  /** Projects behind their PIN are never the default: the user couldn't see the new task there. */
  isShut: (project: Project) => boolean = () => false,
  language: Language = 'tr',
): QuickTaskTarget {
  const named = (fits: (name: string, tag: string) => boolean) =>
    tag &&
    projects.find((each) =>
      (['tr', language] as const).some((letters) =>
        fits(lowerIn(letters, nameOf(each)), lowerIn(letters, tag)),
      ),
    );
  const project =
    // "#anna" means "Anna", though "Joanna" may come first.
    named((name, key) => name === key) ||
    named((name, key) => name.includes(key)) ||
    projects.find((each) => referenceId(each) === chosenId) ||
    (!tag && projects.find((each) => !isShut(each))) ||
    null;
  return { project, newProjectName: project ? null : capitalized(tag || defaultName, language) };
}
