import { referenceId } from '@/data/identity';
import type { Id, Project } from '@/data/records';
import type { Language } from '@/i18n/language';
import { lowerIn } from '@/i18n/letter-case';
import { nameOf } from '../content/home-content';
import { capitalized, type QuickTaskParse } from './parse-quick-task';

export type QuickTaskTarget = { project: Project | null; newProjectName: string | null };

/** Into which project a line goes, or what the one is called that has to be made for it. */
export function targetOf(
  { tag }: Pick<QuickTaskParse, 'tag'>,
  projects: readonly Project[],
  chosenId: Id | null,
  defaultName: string,
  /** Nothing goes unasked into a project where it couldn't be seen. */
  isShut: (project: Project) => boolean = () => false,
  language: Language = 'tr',
): QuickTaskTarget {
  const named = (letters: Language) =>
    tag && projects.find((each) => lowerIn(letters, nameOf(each)).includes(lowerIn(letters, tag)));
  const project =
    named('tr') ||
    named(language) ||
    projects.find((each) => referenceId(each) === chosenId) ||
    (!tag && projects.find((each) => !isShut(each))) ||
    null;
  return { project, newProjectName: project ? null : capitalized(tag || defaultName, language) };
}
