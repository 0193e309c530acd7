import type { Stack } from 'expo-router';
import type { ComponentProps } from 'react';
import { isSame } from '@/data/is-same';

type Override = NonNullable<ComponentProps<typeof Stack>['UNSTABLE_router']>;

/**
 * While a phone draws a page, a second tap still reaches the card that opens it. In a browser it no longer does.
 * So no page opens on top of itself. React may call this more than once for one tap.
 */
export const openOnce: Override = (original) => ({
  getStateForAction(state, action, options) {
    const top = state.routes[state.index];
    const wanted = action.payload as { name?: string; params?: object } | undefined;
    const isThere = top?.name === wanted?.name && isSame(top?.params, wanted?.params);
    if (action.type === 'PUSH' && isThere) return { state, affectedRouteKey: top?.key };
    return original.getStateForAction(state, action, options);
  },
});
