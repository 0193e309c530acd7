import { randomUUID } from 'node:crypto';

export const randomUuid = (): string | null => randomUUID();
