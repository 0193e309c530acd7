import { LineIcon } from '@/ui/widgets/LineIcon';

type Props = { size: number; color: string };

export const DoubleChevron = (props: Props) => (
  <LineIcon {...props} box={22} path="M6 6l5 5-5 5M11.5 6l5 5-5 5" />
);

export const PageWithPlus = (props: Props) => (
  <LineIcon
    {...props}
    box={19}
    lineWidth={1.4}
    path="M11 1.8H4.5A1.5 1.5 0 0 0 3 3.3v12.4a1.5 1.5 0 0 0 1.5 1.5h10a1.5 1.5 0 0 0 1.5-1.5V6.8zM11 1.8v5h5M9.5 9v5.4M6.8 11.7h5.4"
  />
);
