import type { Api, Call } from '../calls.ts';
import { secretFrom } from '../env.ts';
import { gone } from '../refusals.ts';
import { find } from '../rules/records.ts';
import { kindIn } from '../rules/resource-kind.ts';
import { findToShare, isOpenLink } from '../rules/sharing.ts';
import type { ShareLink } from '../store/types.ts';

export function shareLinkCalls(api: Api) {
  api.get('/api/share-links', (call) => {
    const { id } = find(call, kindIn(call.query.resourceType), call.query.resourceId);
    return { data: linkOf(call, id) };
  });

  api.post('/api/share-links', (call) => {
    const { env, user, body } = call;
    const [resourceType, resourceId] = [body.needText('resourceType'), body.needText('resourceId')];
    const { kind, id } = findToShare({ ...call, params: { resourceType, resourceId } });
    const known = linkOf(call, id);
    if (known) return { data: known };
    for (const ended of env.data.shareLinks.by('resource', id)) env.data.shareLinks.delete(ended.id);
    const fields = { kind, resourceId: id, byUserId: user.id, viewCount: 0, createdAt: env.stamp() };
    return { data: show(env.data.shareLinks.put({ id: env.id(), token: secretFrom(env), ...fields })) };
  });

  api.delete('/api/share-links/:shareLinkId', (call) => {
    const link = call.env.data.shareLinks.get(call.params.shareLinkId);
    if (!link) throw gone('link');
    findToShare({ ...call, params: { resourceType: link.kind, resourceId: link.resourceId } });
    call.env.data.shareLinks.delete(link.id);
    return { ok: true };
  });
}

function linkOf({ env }: Call, resourceId: string) {
  const link = env.data.shareLinks.by('resource', resourceId).find((row) => isOpenLink(env.data, row));
  return link ? show(link) : null;
}

const show = ({ id, token, viewCount, kind, resourceId, createdAt }: ShareLink) => ({
  id,
  token,
  viewCount,
  resourceType: kind,
  resourceId,
  createdAt,
});
