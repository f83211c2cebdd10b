/** Glyphs of the weather font, and the map provider's words for what they show. */
const glyphs = {
  '\ue66f': '晴',
  '\ue65e': '少云 晴间多云 多云',
  '\ue669': '阴',
  '\ue646': '有风 平静 微风 和风 清风 强风/劲风 疾风 大风 烈风 风暴 狂爆风 沙尘暴 强沙尘暴',
  '\ue636': '飓风 龙卷风',
  '\ue639': '热带风暴',
  '\ue668': '霾 中度霾 重度霾 严重霾',
  '\ue65f': '阵雨 中雨 中雨-大雨',
  '\ue65d': '雷阵雨',
  '\ue661': '雷阵雨并伴有冰雹',
  '\ue662': '小雨 毛毛雨/细雨 雨 小雨-中雨',
  '\ue666':
    '大雨 暴雨 大暴雨 特大暴雨 强阵雨 强雷阵雨 极端降雨 大雨-暴雨 暴雨-大暴雨 大暴雨-特大暴雨 冻雨',
  '\ue665': '雨雪天气 雨夹雪 阵雨夹雪 雪 阵雪 小雪 中雪 大雪 暴雪 小雪-中雪 中雪-大雪 大雪-暴雪',
  '\ue658': '浮尘 扬沙',
  '\ue64c': '雾 浓雾 强浓雾 轻雾 大雾 特强浓雾',
  '': '热 冷 未知',
}

export const weatherGlyphs = new Map(
  Object.entries(glyphs).flatMap(([glyph, words]) => words.split(' ').map((word) => [word, glyph])),
)
