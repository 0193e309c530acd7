import type { Id } from '../records';

/** The server's id of a record that was made offline; any other id, and one not known yet, as it is. */
export declare function serverIdOf(id: Id): Id;
/** Tells when local ids have got their server ids, so that an open screen can go on under the new one. */
export declare function subscribeIds(listener: () => void): () => void;
export declare function isLocalId(id: unknown): id is Id;
