import { inject } from '@angular/core';
import type { BatchStartRequest } from '@api/washer.records';
import { AlertController } from '@ionic/angular';
import { confirmed } from '@ui/flow/command';
import { showOnce } from '@ui/popups/show-once';

interface ProgramChoice {
  cmd: string;
  virtualIds: string[];
  /** A drum washer is among them: it heats its water. */
  hasDrum: boolean;
  /** The programs that a drum washer runs cold. */
  cold: string[];
}

/**
 * Asks what the operator has to know or to choose before a program starts from afar, and gives the request for it;
 * undefined when he thinks better of it.
 */
export function programStart() {
  const alerts = inject(AlertController);
  let asking = false;

  const complete = async ({ cmd, virtualIds, hasDrum, cold }: ProgramChoice) => {
    const request: BatchStartRequest = { cmd, virtualIds };
    if (cmd === 'selfClean') {
      await new Promise(resolve => setTimeout(resolve, 400));
      const question = { header: '温馨提示', message: '请先按设备【筒自洁】按钮!', confirm: '继续' };
      return (await confirmed(alerts, question)) ? request : undefined;
    }
    if (!hasDrum || cold.includes(cmd)) return request;
    const temperature = await chooseTemperature(alerts);
    return temperature && { ...request, temperature };
  };

  return async (choice: ProgramChoice) => {
    if (asking) return undefined;
    asking = true;
    return complete(choice).finally(() => (asking = false));
  };
}

async function chooseTemperature(alerts: AlertController): Promise<BatchStartRequest['temperature']> {
  const { role, data } = await showOnce(alerts, {
    header: '请选择加热温度',
    inputs: [
      { type: 'radio', label: '常温', value: 1, checked: true },
      { type: 'radio', label: '30℃', value: 3 },
      { type: 'radio', label: '40℃', value: 4 },
      { type: 'radio', label: '60℃', value: 5 },
    ],
    buttons: [{ text: '启动', role: 'confirm' }],
  });
  return role === 'confirm' ? (data as { values: BatchStartRequest['temperature'] }).values : undefined;
}
