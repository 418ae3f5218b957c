import { inject } from '@angular/core';
import type { BatchStartRequest } from '@api/washer.records';
import { AlertController } from '@ionic/angular';
import type { Given } from '@ui/flow/command';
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
 * Asks what the operator has to know or to choose before a program starts from afar, and gives the request for it. The
 * tap is over when the question is closed without an answer.
 */
export function programStart() {
  const alerts = inject(AlertController);

  return async (
    { cmd, virtualIds, hasDrum, cold }: ProgramChoice,
    given: Given,
  ): Promise<BatchStartRequest> => {
    const request: BatchStartRequest = { cmd, virtualIds };
    if (cmd === 'selfClean') {
      await new Promise(resolve => setTimeout(resolve, 400));
      await given({ header: '温馨提示', message: '请先按设备【筒自洁】按钮!', confirm: '继续' });
      return request;
    }
    if (!hasDrum || cold.includes(cmd)) return request;
    return { ...request, temperature: await given(chooseTemperature(alerts)) };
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
