/** The nodes of a text in HTML without all that could run, load pages or ask for input. Inline styles, pictures and links stay. */
export async function cleanHtml(html: unknown): Promise<DocumentFragment> {
  const { default: purify } = await import('dompurify');
  const clean = purify.sanitize(String(html ?? ''), {
    USE_PROFILES: { html: true },
    // A style sheet would restyle the whole app, and a form could ask for a password in the app's name.
    FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'option', 'optgroup', 'button', 'dialog'],
    RETURN_DOM_FRAGMENT: true,
  });
  return clean ?? new DocumentFragment();
}
