let shown: HTMLElement | undefined;

/** Says for a moment what a phone would do now and a browser can't. The newest takes the place of the one before. */
export function showNotice(text: string): void {
  shown?.remove();
  const notice = document.createElement('p');
  notice.setAttribute('role', 'status');
  notice.textContent = text;
  notice.style.cssText = `
    position: fixed; inset: auto var(--s12) calc(var(--s24) * 4); z-index: 80000; inline-size: fit-content;
    margin: 0 auto; padding: var(--s12) var(--s16); border-radius: var(--round-m); pointer-events: none;
    background: var(--veil); color: var(--on-dark); font: inherit; overflow-wrap: anywhere;`;
  document.body.append(notice);
  shown = notice;
  setTimeout(() => notice.remove(), 2500);
}
