import type { AlertController } from '@ionic/angular';

interface Prompt {
  header: string;
  value?: string;
  placeholder?: string;
  maxLength: number;
  /** Shows the keyboard with digits. */
  digits?: boolean;
  /** Lets the prompt close with this text; one that is refused can be mended. */
  accepts?: (text: string) => boolean;
}

/** Asks for a text in an alert; undefined when the operator cancels. */
export async function promptText(alerts: AlertController, prompt: Prompt): Promise<string | undefined> {
  const { header, value = '', placeholder, maxLength, digits, accepts = () => true } = prompt;
  const alert = await alerts.create({
    header,
    inputs: [
      {
        name: 'text',
        type: 'textarea',
        value,
        placeholder,
        attributes: { maxlength: maxLength, inputmode: digits ? 'numeric' : 'text' },
      },
    ],
    buttons: [
      { text: '取消', role: 'cancel' },
      { text: '确定', role: 'confirm', handler: ({ text }: { text: string }) => accepts(text) },
    ],
  });
  await alert.present();
  const { role, data } = await alert.onDidDismiss<{ values: { text: string } }>();
  return role === 'confirm' ? data?.values.text : undefined;
}
