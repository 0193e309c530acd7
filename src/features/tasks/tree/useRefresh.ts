import { useState } from 'react';
import { useTaskScreen } from '../TaskScreenContext';

/** Pulling the list down loads the project again, in trash mode too. */
export function useRefresh() {
  const { data } = useTaskScreen();
  const [refreshing, setRefreshing] = useState(false);
  return {
    refreshing,
    onRefresh: async () => {
      setRefreshing(true);
      await data.load();
      setRefreshing(false);
    },
  };
}
