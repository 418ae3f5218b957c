interface End {
  role?: string;
  data?: unknown;
}

/** What Ionic's alerts, sheets and modals have in common. */
interface Dialog {
  present(): Promise<void>;
  onDidDismiss(): Promise<End>;
}

const standing = new Set<string>();

/**
 * Shows an alert, a sheet or a modal, and settles when it is gone. A double tap asks for it twice before the first one
 * covers the page: the second never shows, and counts as cancelled.
 */
export async function showOnce<Options>(
  dialogs: { create(options: Options): Promise<Dialog> },
  options: Options,
): Promise<End> {
  const name = JSON.stringify(options);
  if (standing.has(name)) return { role: 'cancel' };
  standing.add(name);
  try {
    const dialog = await dialogs.create(options);
    await dialog.present();
    return await dialog.onDidDismiss();
  } finally {
    standing.delete(name);
  }
}
