const PAGE = 'ion-app > ion-router-outlet > *';

/**
 * Leads the focus along with the pages, for those who hear the app or work it by keys: to the title of a page that has
 * opened, and back to what was tapped on the page that comes back. A page that has led the focus itself, as to a field,
 * keeps it.
 */
export function leadFocusAlong() {
  const left = new WeakMap<Element, HTMLElement>();
  const remember = () => {
    const tapped = document.activeElement as HTMLElement;
    const page = tapped.closest(PAGE);
    // Titles and dialogs get the focus from the app alone, and a field would bring the keyboard up.
    if (page && tapped.tabIndex >= 0 && !tapped.matches('input, textarea')) left.set(page, tapped);
    // Half of it may lie beyond the edge of its line.
    if (tapped.matches('.chip')) tapped.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  };
  document.addEventListener('click', remember, true);
  // Ionic's own events don't rise from the page.
  const entered = ({ target }: Event) => {
    const page = target as Element;
    const focused = document.activeElement;
    if (!page.matches(PAGE) || page.contains(focused) || focused?.closest('[aria-modal=true]')) return;
    const tapped = left.get(page);
    const title = page.querySelector('h1');
    if (title) title.tabIndex = -1;
    (tapped?.getClientRects().length ? tapped : title)?.focus({ preventScroll: true });
  };
  document.addEventListener('ionViewDidEnter', entered, true);
}

/**
 * Enter and the space bar tap a row that has the role of a button or a link, as they tap the browser's own. They don't when
 * the focus is on a button within the row. Enter in a field has ended it, and closes the phone's keyboard.
 */
export function tapByKeys() {
  document.addEventListener('keydown', event => {
    const target = event.target as HTMLElement;
    // One that ends a Chinese word ends no field. Its form is sent first.
    if (event.key === 'Enter' && !event.isComposing && target.matches('input'))
      setTimeout(() => target.blur());
    if (!target.matches('[role][tabindex="0"]:not(button, a, input)')) return;
    if (event.key !== 'Enter' && (event.key !== ' ' || target.role === 'link')) return;
    event.preventDefault();
    target.click();
  });
}

/** An amount, a count, a number of a device, what was searched for: short, and seldom mended. */
const GIVES_WAY = '[inputmode=numeric], [inputmode=decimal], [enterkeyhint=search]';

/** The field that a tap on these words leads into. A row with buttons beside its field can't be a label. */
function fieldBeside(words: Element) {
  const tapped = words.closest('button, a, input, textarea, label, .row');
  if (tapped instanceof HTMLLabelElement) return tapped.control;
  return tapped?.matches('.row:not(button)') ? tapped.querySelector('input') : null;
}

/** A tap as near as this to the first sign means the place before it. */
const BEFORE_TEXT_PX = 12;

/** Where the text of a field begins on the screen. */
function startOfText(field: HTMLInputElement) {
  const { textAlign, fontWeight, fontSize, fontFamily, paddingLeft, paddingRight } = getComputedStyle(field);
  const left = field.getBoundingClientRect().left + field.clientLeft + parseFloat(paddingLeft);
  const width = field.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
  const canvas = document.createElement('canvas').getContext('2d')!;
  canvas.font = `${fontWeight} ${fontSize} ${fontFamily}`;
  // A password shows dots, and all digits are as wide as a 0, which the canvas doesn't know.
  const shown = field.type === 'password' ? field.value.replace(/./g, '•') : field.value.replace(/\d/g, '0');
  const free = Math.max(0, width - canvas.measureText(shown).width);
  return left + free * ({ center: 0.5, end: 1 }[textAlign] ?? 0);
}

/**
 * Whoever enters a field that gives way has its text selected: what is typed takes its place. Else it would stand before or
 * behind the old digits, and a price of 5.5 become 65.5. All other taps go on behind the text, unless they set the cursor
 * within it: most texts stand at the right edge, and before it a floor 9 would become 19. Only a further tap right before
 * the text means that a sign is missing there.
 */
export function selectNumbers() {
  /** The field with the focus; it has it also while another app is in front. */
  let focused: EventTarget | null = null;
  /** The same field, until something is typed or tapped there. */
  let entered: EventTarget | null = null;
  const placeCursor = (tappedAt = 0) => {
    const field = document.activeElement as HTMLInputElement;
    const end = field.value?.length;
    if (!end || field.readOnly) return;
    if (field === entered && field.matches(GIVES_WAY)) field.setSelectionRange(0, end);
    else if (field.matches('input') && field.selectionEnd === 0) {
      const isMeant = field !== entered && Math.abs(tappedAt - startOfText(field)) < BEFORE_TEXT_PX;
      if (!isMeant) field.setSelectionRange(end, end);
    }
  };
  document.addEventListener('focusout', ({ target }) => {
    if (document.activeElement !== target) focused = null;
  });
  document.addEventListener('focusin', ({ target }) => {
    if (target === focused) return;
    focused = entered = target;
    // A tap sets its cursor after the focus, and is not over yet.
    if (!(target as Element).matches(':active')) placeCursor();
  });
  document.addEventListener('input', () => (entered = null));
  document.addEventListener(
    'click',
    ({ target, defaultPrevented, clientX }) => {
      if (!defaultPrevented) fieldBeside(target as Element)?.focus();
      placeCursor(clientX);
      entered = null;
    },
    // Also the second tap of a hasty finger, which goes no further, has set its cursor.
    true,
  );
  // A tap on the words beside the field with the cursor would take the focus from it, and enter it anew.
  document.addEventListener('mousedown', event => {
    const field = fieldBeside(event.target as Element);
    if (field && field === document.activeElement) event.preventDefault();
  });
  // A question for a text has been tapped for that text. Ionic itself leads the focus to the question a moment later.
  document.addEventListener('ionAlertDidPresent', ({ target }) => {
    const field = (target as Element).querySelector<HTMLInputElement>('input:not([type=radio]), textarea');
    if (field) setTimeout(() => field.focus());
  });
}

/** Signs that nobody sees. An iPhone's address book puts two around a number. */
const UNSEEN = /[\u200B\u200E\u200F\u202A-\u202E\u2060-\u2069\uFEFF]/g;

/** A mobile as people write it. Several short numbers are none, whatever they add up to. */
const MOBILE = /^[^\S\n]*(?:\+86[\s\p{Pd}]*)?(1\d\d)[\s\p{Pd}]?(\d{4})[\s\p{Pd}]?(\d{4})[^\S\n]*$/u;

/**
 * Telephone numbers and codes are copied with blanks, dashes and "+86": the field would cut off their end, and a search find
 * nothing. What the keyboard offers comes in one piece, too. A mobile takes the place of what stands in a field for one.
 */
export function pasteNumbers() {
  let isInserting = false;
  document.addEventListener('beforeinput', event => {
    const { data, inputType, isComposing } = event;
    const isOffered = inputType === 'insertText' && !isComposing && data && data.length > 1;
    if (isInserting || !data || !(inputType === 'insertFromPaste' || isOffered)) return;
    const field = event.target as HTMLInputElement;
    const text = data.replace(UNSEEN, '');
    // Nobody would see that a password has changed.
    const mobile = field.type === 'password' ? undefined : MOBILE.exec(text)?.slice(1).join('');
    const isNumber = field.matches('[type=tel], [inputmode=numeric]');
    const clean = mobile ?? (isNumber ? text.replace(/[\s\p{Pd}]/gu, '').replace(/^\+86/, '') : text);
    const takesPlace = mobile && field.maxLength === 11;
    if (clean === data && !takesPlace) return;
    event.preventDefault();
    if (takesPlace) field.select();
    // Unlike a value that is set, it heeds the field's length, and the form hears of it. It may raise this event again.
    isInserting = true;
    document.execCommand('insertText', false, clean);
    isInserting = false;
  });
}
