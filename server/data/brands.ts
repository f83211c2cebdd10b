import { picture } from './pictures'

/** The makers whose models stand in models.ts by name come first; they have drawn logos. */
const named = 'KORVANT TESSARO ZEPHRA ARDVIK MIROLO BRANNOC RUZANTO VENTIQ OSTRELL LUNDAVO'
/** Three under B, none under E and U. */
const more =
  'ALTORRE BOLVANE BYRSTEN CALDRIX CORVESSA DRAYMOR DUNVARO FALKORN FENNWICK GALVETTO GRIMSUN ' +
  'HALDRIN HEXWELL IRONVEY JASPERO JUNIVOR KESTRAVO LYRANDO MONTEVAR NORDLYNX NIVARRO ORLINGA ' +
  'PELLARIN PYROTT QUENDARO ROVENDAL SALVARIN STORVIK TARNWOOD VARDELLA WESTRAVEN WYLDORN ' +
  'XANDORI YARROWIN YSOLDRE'

/** Those that make electric vehicles, under five letters. */
const electric = 'KORVANT KESTRAVO NORDLYNX NIVARRO SALVARIN STORVIK WESTRAVEN WYLDORN ZEPHRA'

/** The one brand without a model. */
export const emptyBrand = 'YSOLDRE'

const texts: Record<string, string> = {
  KORVANT: '始于一间山脚下的修车铺，如今以跑车和街车见长。',
  BRANNOC: '慢慢造车，慢慢骑车。\n每一台巡航车都由 两位 师傅从头装到尾。\n\n工厂欢迎参观。',
}

/** Classes whose models lead the brand's list. */
const leading: Record<string, number[]> = { KORVANT: [5, 1], BRANNOC: [7] }

export const brands = `${named} ${more}`.split(' ').map((name, i) => ({
  id: i + 1,
  name,
  // One maker has sent no logo.
  logo: name === 'RUZANTO' ? '' : i < 10 ? picture(`d${i + 1}`) : `/media/brand/${name}.svg`,
  desc: texts[name] ?? `${name} 的车型与故事。`,
  isElectric: electric.split(' ').includes(name),
  leadingClasses: leading[name] ?? [],
  recommends: name !== 'BRANNOC',
}))
