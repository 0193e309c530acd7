export { createState, type State, toggled, withEntry, withoutEntry } from '@/data/state';
