import { picture } from './pictures'

/** In the order in which the server knows them; letters come in both cases, one is missing. */
const listed =
  'bermoto ALPENRAD BOXLINE 7SEAS RIDGEON RV RAINGRIP GRIPPA STEPPO STOPPER SLIKO DUSTY HOLDIT ' +
  'LOCKA OLDMAN VOLTAN NORDFELL MESHKO TORVIK KLIMAX WINDLOW ' +
  'ARKADE BRISKA CORDUR CLAWMAN DRIFTEX DOKKA EVERLANE ELKRIDE FARROW FENNEK GALEON GRAVELO ' +
  'HARDEN HOLLOWAY INKLIN IRONFOX JUNIPO JOLTER KESTREL LUMENO MARROW MOSSTON NIMBLEX OAKHIDE ' +
  'ORRIN PELTRA PINEROAD QUARTZO QUILLON ROWDEN SADDLEO SOLVANE TARMACO UMBREN VELLUM WAXWING ' +
  'XENTRA YARROW ZEPHRO'

/** Every third has a picture of its own and a film, every fourth no text. */
export const goodsBrands = listed.split(' ').map((name, i) => ({
  brandId: 90_001 + i,
  brandName: name,
  brandLogo: `/media/brand/${name}.svg`,
  aleph: /\d/.test(name) ? undefined : name[0],
  brandDesc:
    i % 4 === 3
      ? ''
      : `${name} 由几位骑行者创立，只做自己也会穿上路的装备。每一件产品都先跑过山路、雨季和长途，再交到你的手里。`,
  bgImageUrl: i % 3 === 1 ? picture('s7') : '',
  bgVideo: i % 3 === 1 ? { videoUrl: '/media/clip-l-10.mp4' } : undefined,
  fansCount: (i * 377) % 5000,
}))
