/**
 * A row that says it is a button or a link is tapped by keys as the browser's own are. A button in it is not the row: each
 * key press is the affair of what has the focus.
 */
export function tapByKeys() {
  document.addEventListener('keydown', event => {
    const target = event.target as HTMLElement;
    if (!target.matches('[role][tabindex="0"]:not(button, a, input)')) return;
    if (event.key !== 'Enter' && (event.key !== ' ' || target.role === 'link')) return;
    event.preventDefault();
    target.click();
  });
}
