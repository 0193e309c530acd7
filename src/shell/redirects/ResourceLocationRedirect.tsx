import { useIsFocused, useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { Loading } from '@/ui/widgets/Loading';
import { textOf } from '../route-params';
import { locateResource } from './locate';

/** Opens a note or checklist of which only the id is known: within its project, or on its own screen. */
export function ResourceLocationRedirect() {
  const params = useLocalSearchParams();
  const [type, id] = [textOf(params.type), textOf(params.id)];
  const router = useRouter();
  const isFocused = useIsFocused();

  const open = useEffectEvent(async (isShown: () => boolean) => {
    const route = await locateResource(type, id);
    if (isShown()) router.replace(route);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another item starts another search
  useEffect(() => {
    if (!isFocused) return;
    let shown = true;
    void open(() => shown);
    return () => {
      shown = false;
    };
  }, [isFocused, type, id]);
  return <Loading />;
}
