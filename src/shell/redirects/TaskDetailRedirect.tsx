import { useIsFocused, useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { Loading } from '@/ui/widgets/Loading';
import { textOf } from '../route-params';
import { useLeaveScreen } from '../useLeaveScreen';
import { locateTask } from './locate';

/** Opens a task of which only the id is known, within its project. */
export function TaskDetailRedirect() {
  const taskId = textOf(useLocalSearchParams().taskId);
  const router = useRouter();
  const isFocused = useIsFocused();
  const showAlert = useAppAlert();
  const leave = useLeaveScreen();

  const open = useEffectEvent(async (isShown: () => boolean) => {
    try {
      const route = await locateTask(taskId);
      if (isShown()) router.replace(route);
    } catch (error) {
      if (!isShown()) return;
      showAlert('Görev açılamadı', userErrorMessage(error, 'Lütfen tekrar deneyin.'));
      leave();
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another task starts another search
  useEffect(() => {
    if (!isFocused) return;
    let shown = true;
    void open(() => shown);
    return () => {
      shown = false;
    };
  }, [isFocused, taskId]);
  return <Loading />;
}
