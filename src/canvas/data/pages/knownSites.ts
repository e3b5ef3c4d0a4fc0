/**
 * Sites from which many pages load pictures, sounds or videos, beside those in `IMAGE_HOSTS`. Only the site learns which
 * of its addresses are requested. So sites are missing that pass on a part of the address, such as those with the icon of
 * any website, or with QR codes, which can also be read there.
 */
export const KNOWN_SITES = [
  // Photos and placeholders.
  'source.unsplash.com',
  'picsum.photos',
  'fastly.picsum.photos',
  'loremflickr.com',
  'placehold.co',
  'via.placeholder.com',
  'dummyimage.com',
  'images-assets.nasa.gov',
  'science.nasa.gov',
  'images.dog.ceo',
  'cdn2.thecatapi.com',
  'lh3.googleusercontent.com',
  // Google Drive and Dropbox redirect to these. Browsers also check that address, but only name the first one.
  'drive.usercontent.google.com',
  '*.dl.dropboxusercontent.com',
  'commons.wikimedia.org/wiki/Special:FilePath/',
  // Faces.
  'i.pravatar.cc',
  'randomuser.me',
  'ui-avatars.com',
  'api.dicebear.com',
  'robohash.org',
  'avatars.githubusercontent.com',
  // Icons, logos, flags and patterns.
  'img.icons8.com',
  'cdn-icons-png.flaticon.com',
  'cdn.simpleicons.org',
  'www.svgrepo.com',
  'flagcdn.com',
  'www.transparenttextures.com',
  'tailwindui.com',
  'tailwindcss.com',
  'openweathermap.org/img/',
  // Maps.
  '*.tile.openstreetmap.org',
  'tile.openstreetmap.org',
  '*.tile.opentopomap.org',
  '*.basemaps.cartocdn.com',
  'server.arcgisonline.com/ArcGIS/rest/services/',
  // Games, films, books, meals and goods.
  'raw.githubusercontent.com',
  'threejs.org',
  'www.solarsystemscope.com',
  'image.tmdb.org',
  'm.media-amazon.com',
  'images-na.ssl-images-amazon.com',
  'books.google.com',
  'www.themealdb.com',
  'assets.coingecko.com',
  'fakestoreapi.com',
  'cdn.dummyjson.com',
  'i.ytimg.com',
  'img.youtube.com',
  // Sounds and videos.
  'www.soundhelix.com',
  'www.soundjay.com',
  'assets.mixkit.co',
  'cdn.freecodecamp.org',
  'actions.google.com/sounds/',
  'videos.pexels.com',
  'interactive-examples.mdn.mozilla.net',
  'www.w3schools.com',
];
