import { SITE_URL } from '@/data/connection/server-address';
import type { ResourceType } from '@/data/records';
import type { ShareSource } from '../source/types';
import { shareContent } from './content';
import { idBehind, identityOf } from './tasks';
import type { ShareOptions, SharePayload } from './types';

export { richTextToBlocks } from './rich-text';
export type * from './types';

/** The id of the exported record itself. */
export const shareResourceId = (type: ResourceType, source: ShareSource): string => identityOf(source[type]);

/** The resource's own page on the site, for those who may open it. */
function pageOf(type: ResourceType, source: ShareSource): string {
  const id = shareResourceId(type, source);
  if (type === 'checklist') return `/dashboard/checklists/${id}`;
  if (type === 'note') return `/dashboard/notes/${id}`;
  if (type === 'project') return `/dashboard/project-notes/${id}`;
  return `/dashboard/project-notes/${source.projectId || idBehind(source.task?.projectId)}?task=${id}`;
}

/** The payload that all export formats are made from, without the parts that the user left out. */
export const buildSharePayload = (
  type: ResourceType,
  source: ShareSource,
  options: ShareOptions,
): SharePayload => shareContent(type, source, options.publicUrl || SITE_URL + pageOf(type, source), options);
