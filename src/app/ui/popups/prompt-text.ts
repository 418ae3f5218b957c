import type { AlertController } from '@ionic/angular';
import { showOnce } from './show-once';

interface Prompt {
  header: string;
  value?: string;
  placeholder?: string;
  maxLength?: number;
  /** Takes a number, on one line; any other text may go on. */
  digits?: boolean;
  /** The word of the button that takes the text. */
  confirm?: string;
  /** There is no "取消"; a tap beside the prompt closes it. */
  onlyConfirm?: true;
  /** Lets the prompt close with this text; one that is refused can be mended. */
  accepts?: (text: string) => boolean;
}

/**
 * Asks for a text in an alert; undefined when the operator cancels. A command's `given` takes an empty text for no answer:
 * where it is one, hand it over in a record, as `devices/detail/relabel.ts` does.
 */
export async function promptText(alerts: AlertController, prompt: Prompt): Promise<string | undefined> {
  const {
    header,
    value = '',
    placeholder,
    maxLength,
    digits,
    confirm = '确定',
    onlyConfirm,
    accepts = () => true,
  } = prompt;
  const { role, data } = await showOnce(alerts, {
    header,
    inputs: [
      {
        name: 'text',
        type: digits ? 'text' : 'textarea',
        value,
        placeholder,
        attributes: { maxlength: maxLength, inputMode: digits && 'numeric' },
      },
    ],
    buttons: [
      ...(onlyConfirm ? [] : [{ text: '取消', role: 'cancel' }]),
      { text: confirm, role: 'confirm', handler: ({ text }: { text: string }) => accepts(text) },
    ],
  });
  return role === 'confirm' ? (data as { values: { text: string } }).values.text : undefined;
}
