export declare function purgeUserCache(userId: string): Promise<void>;
export declare function readSnapshot<T>(
  userId: string,
  scopeKey: string,
): Promise<{ data: T; fetchedAt: number } | null>;
export declare function writeSnapshot(userId: string, scopeKey: string, data: object): Promise<void>;
