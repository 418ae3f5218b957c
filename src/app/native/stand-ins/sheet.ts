const CLOSE = 'M368 368 144 144M368 144 144 368';

/** An element with its properties and what stands in it. */
export function make<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]> = {},
  ...content: (Node | string)[]
): HTMLElementTagNameMap[Tag] {
  const element = Object.assign(document.createElement(tag), properties);
  element.append(...content);
  return element;
}

export function button(text: string, className: string, onclick: () => void): HTMLButtonElement {
  return make('button', { type: 'button', className, onclick }, text);
}

interface Sheet {
  body: Node[];
  /** Buttons, side by side at the foot. */
  actions?: Node[];
}

/**
 * Asks the person at the browser to answer for the phone, in a sheet over everything else.
 * Whoever closes it, by the cross, beside it or with Escape, refuses: then the answer is undefined.
 */
export function ask<Answer>(
  title: string,
  content: (answer: (value: Answer) => void) => Sheet,
): Promise<Answer | undefined> {
  return new Promise(resolve => {
    const close = async (value?: Answer) => {
      sheet.classList.remove('is-open');
      await Promise.allSettled(sheet.getAnimations().map(animation => animation.finished));
      layer.remove();
      resolve(value);
    };

    const cross = button('', '', () => void close());
    cross.ariaLabel = '关闭';
    cross.innerHTML = `<svg class="icon" viewBox="0 0 512 512" fill="none" stroke="currentColor"
      stroke-linecap="round" stroke-width="32"><path d="${CLOSE}" /></svg>`;

    const { body, actions = [] } = content(value => void close(value));
    const foot = make('div', { className: 'line' }, ...actions);
    foot.style.marginBlockStart = 'var(--s12)';
    const sheet = make(
      'section',
      { className: 'sheet', tabIndex: -1, autofocus: true },
      make('header', {}, title, cross),
      make('div', {}, ...body),
      foot,
    );
    sheet.style.outline = 'none';

    // A modal dialog lies above every overlay of the app, and keeps the focus that they would take back.
    const layer = make('dialog', { className: 'mask', ariaLabel: title }, sheet);
    layer.style.cssText =
      'inline-size: 100%; max-inline-size: none; block-size: 100%; max-block-size: none; border: 0; padding: 0; color: inherit;';
    layer.onclick = event => event.target === layer && void close();
    layer.oncancel = event => {
      event.preventDefault();
      void close();
    };
    document.body.append(layer);
    layer.showModal();
    // The sheet rises from where it was drawn first.
    sheet.getBoundingClientRect();
    sheet.classList.add('is-open');
  });
}

/** A row that can be tapped: a name, and what it stands for. */
export function choice(name: string, detail: string, choose: () => void): HTMLButtonElement {
  const row = button('', 'row', choose);
  row.style.inlineSize = '100%';
  row.append(make('span', {}, name), make('span', {}, detail));
  return row;
}
