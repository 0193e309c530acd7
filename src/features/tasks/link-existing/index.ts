export { LinkResourceModal } from './LinkResourceModal';
