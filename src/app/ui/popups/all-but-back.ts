/** Larger than any page. */
const FAR = 9999;

/** The shape of a page with a hole where back is, for what may cover everything else. */
export function allButBack(page: Element) {
  const back = [...page.querySelectorAll('ion-header .back')].find(it => it.getClientRects().length);
  if (!back) return '';
  const { left, top } = page.getBoundingClientRect();
  const hole = back.getBoundingClientRect();
  const rectangle = (x: number, y: number, right: number, bottom: number) =>
    [
      `${x}px ${y}px`,
      `${right}px ${y}px`,
      `${right}px ${bottom}px`,
      `${x}px ${bottom}px`,
      `${x}px ${y}px`,
    ].join();
  const free = rectangle(hole.left - left, hole.top - top, hole.right - left, hole.bottom - top);
  return `polygon(evenodd, ${rectangle(0, 0, FAR, FAR)}, ${free})`;
}
