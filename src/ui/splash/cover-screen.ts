type Size = { width: number; height: number };

/** Where a picture lies that covers the screen: in its own proportions, and cut evenly on both sides. */
export function coverScreen(screen: Size, picture: Size) {
  const factor = Math.max(screen.width / picture.width, screen.height / picture.height);
  const width = picture.width * factor;
  const height = picture.height * factor;
  return { width, height, left: (screen.width - width) / 2, top: (screen.height - height) / 2 };
}
