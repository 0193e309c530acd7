import { describe, expect, it, vi } from 'vitest';
import { closeActionOf, type MenuAction, runMenuAction, visibleActions } from './actions';
import { closeMenuOnTouch, dismissActiveActionMenu, openActionMenu } from './active-menu';
import { placeActionMenu } from './placement';

const action = (key: string, onPress?: () => void): MenuAction => ({ key, icon: 'add', label: key, onPress });

describe('placing the menu', () => {
  const measures = {
    reference: { x: 180, y: 400, width: 40, height: 40 },
    anchored: true,
    direction: 'up',
    windowWidth: 400,
    layerHeight: 800,
    body: { width: 40, height: 100 },
    insets: { top: 24, bottom: 16 },
  } as const;

  it.each([
    ['above its anchor, centred', {}, { top: 296, right: 180 }],
    ['below its anchor', { direction: 'down' }, { top: 444, right: 180 }],
    ['on the stand-in box, upwards', { anchored: false }, { top: 340, right: 180 }],
    ['on the stand-in box, downwards', { anchored: false, direction: 'down' }, { top: 400, right: 180 }],
    [
      'clear of the right edge',
      { reference: { x: 380, y: 400, width: 20, height: 40 } },
      { top: 296, right: 4 },
    ],
    [
      'clear of the top inset',
      { reference: { x: 180, y: 60, width: 40, height: 40 } },
      { top: 28, right: 180 },
    ],
    [
      'clear of the bottom inset',
      { direction: 'down', reference: { x: 180, y: 700, width: 40, height: 40 } },
      { top: 680, right: 180 },
    ],
    ['at the top when it fits nowhere', { layerHeight: 100 }, { top: 28, right: 180 }],
  ] as const)('%s', (_, changed, expected) => {
    expect(placeActionMenu({ ...measures, ...changed })).toEqual(expected);
  });
});

describe('its actions', () => {
  it('hides "edit", and "close" when it points at an anchor', () => {
    const actions = [action('pin'), null, action('edit'), action('close')];
    expect(visibleActions(actions, true).map(({ key }) => key)).toEqual(['pin']);
    expect(visibleActions(actions, false).map(({ key }) => key)).toEqual(['pin', 'close']);
  });

  it('closes first, then acts; closing runs once', () => {
    const ran: string[] = [];
    const actions = [action('delete', () => ran.push('delete')), action('close', () => ran.push('close'))];
    const close = closeActionOf(actions)!;
    runMenuAction(actions[0]!, close);
    runMenuAction(close, close);
    expect(ran).toEqual(['close', 'delete', 'close']);
  });
});

describe('the one open menu', () => {
  it('closes when another opens, and the earlier one going away leaves the later one open', () => {
    const [first, second] = [vi.fn(), vi.fn()];
    const removeFirst = openActionMenu(first);
    const removeSecond = openActionMenu(second);
    removeFirst();
    expect(first).toHaveBeenCalledOnce();
    dismissActiveActionMenu();
    expect(second).toHaveBeenCalledOnce();
    removeSecond();
    dismissActiveActionMenu();
    expect(second).toHaveBeenCalledOnce();
  });

  it('outlives the touch that opened it, and no other', () => {
    const dismiss = vi.fn();
    closeMenuOnTouch.onTouchStart();
    const remove = openActionMenu(dismiss);
    closeMenuOnTouch.onTouchEnd();
    expect(dismiss).not.toHaveBeenCalled();
    closeMenuOnTouch.onTouchStart();
    closeMenuOnTouch.onTouchEnd();
    expect(dismiss).toHaveBeenCalledOnce();
    remove();
  });
});
