type Question = { title: string; message: string; cancel: string; confirm: string };

// A browser names the buttons of its dialog itself.
export const askToConfirm = async ({ title, message }: Question): Promise<boolean> =>
  window.confirm(`${title}\n\n${message}`);

export const tell = (title: string, message: string): void => window.alert(`${title}\n\n${message}`);
