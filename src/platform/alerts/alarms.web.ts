import type { AlarmService } from './alarm-service';

export const loadAlarms = async (): Promise<AlarmService | null> => null;
