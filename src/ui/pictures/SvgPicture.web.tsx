/** As an image, it is drawn only once, even if it moves. */
export const SvgPicture = ({ svg }: { svg: string }) => (
  <img
    alt=""
    src={`data:image/svg+xml,${encodeURIComponent(svg)}`}
    style={{ position: 'absolute', width: '100%', height: '100%' }}
  />
);
