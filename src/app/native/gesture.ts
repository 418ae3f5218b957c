import { type Announces, listen, nativePlugin } from './plugin';

const gesture = nativePlugin<Announces>('ZelmorGesturePlugin', () =>
  import('./stand-ins/shell').then(it => it.gesture),
);

/** Tells of every swipe from the left edge of the screen. Gives back the function that ends it. */
export function onEdgeSwipe(handler: () => void): () => void {
  return listen(gesture, 'ScreenEdgeLeftPanGesture', handler);
}
