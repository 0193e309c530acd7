export { SidebarButton } from './SidebarButton';
export { SidebarProvider } from './SidebarProvider';
