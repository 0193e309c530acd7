export { BottomBarSettingsScreen as default } from '@/shell/bottom-bar/BottomBarSettingsScreen';
