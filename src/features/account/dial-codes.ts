/*
 * Turns a text table into the list of dial codes for one language. The table is parsed once, when
 * the module loads, into rows that hold the code and both names. `dialCodes` then picks one name
 * per row and, except for Chinese, sorts the rows behind the first. The table's line order
 * therefore matters: it is the Chinese order as it stands, and its first line leads in the other
 * languages too.
 */
import type { Locale } from '@/texts'

/**
 * A row as `dialCodes` returns it. It carries the name in one language, so a change of locale
 * needs a new call.
 */
export interface DialCode {
  /** Digits only. Not unique: many countries share a code. */
  code: string
  /**
   * The name in the locale that was passed to `dialCodes`.
   */
  name: string
}

/** In the order of the Chinese names, China first. */
const table = `
86 中国/China
355 阿尔巴尼亚/Albania
213 阿尔及利亚/Algeria
93 阿富汗/Afghanistan
54 阿根廷/Argentina
971 阿拉伯联合酋长国/United Arab Emirates
297 阿鲁巴/Aruba
968 阿曼/Oman
994 阿塞拜疆/Azerbaijan
247 阿森松岛/Ascension Island
20 埃及/Egypt
251 埃塞俄比亚/Ethiopia
353 爱尔兰/Ireland
372 爱沙尼亚/Estonia
376 安道尔/Andorra
244 安哥拉/Angola
1 安圭拉/Anguilla
1 安提瓜和巴布达/Antigua & Barbuda
43 奥地利/Austria
44 奥尔德尼/Alderney
61 澳大利亚/Australia
853 中国澳门/Macao, China
1 巴巴多斯/Barbados
675 巴布亚新几内亚/Papua New Guinea
1 巴哈马/Bahamas
92 巴基斯坦/Pakistan
595 巴拉圭/Paraguay
970 巴勒斯坦/Palestine
973 巴林/Bahrain
507 巴拿马/Panama
55 巴西/Brazil
375 白俄罗斯/Belarus
1 百慕大/Bermuda
359 保加利亚/Bulgaria
1 北马里亚纳群岛/Northern Mariana Islands
389 北马其顿/North Macedonia
229 贝宁/Benin
32 比利时/Belgium
354 冰岛/Iceland
48 波兰/Poland
387 波斯尼亚和黑塞哥维那/Bosnia & Herzegovina
591 玻利维亚/Bolivia
501 伯利兹/Belize
267 博茨瓦纳/Botswana
599 博奈尔/Bonaire
975 不丹/Bhutan
226 布基纳法索/Burkina Faso
257 布隆迪/Burundi
47 布韦岛/Bouvet Island
850 朝鲜/North Korea
240 赤道几内亚/Equatorial Guinea
45 丹麦/Denmark
49 德国/Germany
670 东帝汶/Timor-Leste
228 多哥/Togo
1 多米尼加共和国/Dominican Republic
1 多米尼克/Dominica
7 俄罗斯/Russia
593 厄瓜多尔/Ecuador
291 厄立特里亚/Eritrea
33 法国/France
298 法罗群岛/Faroe Islands
689 法属波利尼西亚/French Polynesia
594 法属圭亚那/French Guiana
379 梵蒂冈/Vatican City
63 菲律宾/Philippines
679 斐济/Fiji
358 芬兰/Finland
238 佛得角/Cape Verde
500 福克兰群岛/Falkland Islands
220 冈比亚/Gambia
242 刚果共和国/Congo - Brazzaville
243 刚果民主共和国/Congo - Kinshasa
57 哥伦比亚/Colombia
506 哥斯达黎加/Costa Rica
1 格林纳达/Grenada
299 格陵兰/Greenland
995 格鲁吉亚/Georgia
44 根西/Guernsey
53 古巴/Cuba
590 瓜德罗普/Guadeloupe
1 关岛/Guam
592 圭亚那/Guyana
7 哈萨克斯坦/Kazakhstan
509 海地/Haiti
82 韩国/South Korea
31 荷兰/Netherlands
599 荷属加勒比区/Caribbean Netherlands
382 黑山/Montenegro
504 洪都拉斯/Honduras
686 基里巴斯/Kiribati
253 吉布提/Djibouti
996 吉尔吉斯斯坦/Kyrgyzstan
224 几内亚/Guinea
245 几内亚比绍/Guinea-Bissau
1 加拿大/Canada
233 加纳/Ghana
241 加蓬/Gabon
855 柬埔寨/Cambodia
420 捷克/Czechia
263 津巴布韦/Zimbabwe
237 喀麦隆/Cameroon
974 卡塔尔/Qatar
1 开曼群岛/Cayman Islands
61 科科斯（基林）群岛/Cocos (Keeling) Islands
269 科摩罗/Comoros
383 科索沃/Kosovo
225 科特迪瓦/Côte d'Ivoire
965 科威特/Kuwait
385 克罗地亚/Croatia
254 肯尼亚/Kenya
682 库克群岛/Cook Islands
599 库拉索/Curaçao
371 拉脱维亚/Latvia
266 莱索托/Lesotho
856 老挝/Laos
961 黎巴嫩/Lebanon
370 立陶宛/Lithuania
231 利比里亚/Liberia
218 利比亚/Libya
423 列支敦士登/Liechtenstein
262 留尼汪/Réunion
352 卢森堡/Luxembourg
250 卢旺达/Rwanda
40 罗马尼亚/Romania
261 马达加斯加/Madagascar
44 马恩岛/Isle of Man
960 马尔代夫/Maldives
356 马耳他/Malta
265 马拉维/Malawi
60 马来西亚/Malaysia
223 马里/Mali
692 马绍尔群岛/Marshall Islands
596 马提尼克/Martinique
262 马约特/Mayotte
230 毛里求斯/Mauritius
222 毛里塔尼亚/Mauritania
1 美国/United States
1 美属维尔京群岛/U.S. Virgin Islands
976 蒙古/Mongolia
1 蒙特塞拉特/Montserrat
880 孟加拉国/Bangladesh
51 秘鲁/Peru
691 密克罗尼西亚/Micronesia
95 缅甸/Myanmar
373 摩尔多瓦/Moldova
212 摩洛哥/Morocco
377 摩纳哥/Monaco
258 莫桑比克/Mozambique
52 墨西哥/Mexico
264 纳米比亚/Namibia
27 南非/South Africa
211 南苏丹/South Sudan
674 瑙鲁/Nauru
505 尼加拉瓜/Nicaragua
977 尼泊尔/Nepal
227 尼日尔/Niger
234 尼日利亚/Nigeria
683 纽埃/Niue
47 挪威/Norway
680 帕劳/Palau
351 葡萄牙/Portugal
81 日本/Japan
46 瑞典/Sweden
41 瑞士/Switzerland
599 萨巴/Saba
503 萨尔瓦多/El Salvador
685 萨摩亚/Samoa
381 塞尔维亚/Serbia
232 塞拉利昂/Sierra Leone
221 塞内加尔/Senegal
357 塞浦路斯/Cyprus
248 塞舌尔/Seychelles
966 沙特阿拉伯/Saudi Arabia
61 圣诞岛/Christmas Island
239 圣多美和普林西比/São Tomé & Príncipe
290 圣赫勒拿/St. Helena
1 圣基茨和尼维斯/St. Kitts & Nevis
1 圣卢西亚/St. Lucia
378 圣马力诺/San Marino
508 圣皮埃尔和密克隆群岛/St. Pierre & Miquelon
1 圣文森特和格林纳丁斯/St. Vincent & Grenadines
599 圣尤斯特歇斯/Sint Eustatius
94 斯里兰卡/Sri Lanka
421 斯洛伐克/Slovakia
386 斯洛文尼亚/Slovenia
47 斯瓦尔巴/Svalbard
268 斯威士兰/Eswatini
249 苏丹/Sudan
597 苏里南/Suriname
677 所罗门群岛/Solomon Islands
252 索马里/Somalia
992 塔吉克斯坦/Tajikistan
886 中国台湾/Taiwan, China
66 泰国/Thailand
255 坦桑尼亚/Tanzania
676 汤加/Tonga
1 特克斯和凯科斯群岛/Turks & Caicos Islands
290 特里斯坦-达库尼亚群岛/Tristan da Cunha
1 特立尼达和多巴哥/Trinidad & Tobago
216 突尼斯/Tunisia
688 图瓦卢/Tuvalu
90 土耳其/Türkiye
993 土库曼斯坦/Turkmenistan
690 托克劳/Tokelau
681 瓦利斯和富图纳/Wallis & Futuna
678 瓦努阿图/Vanuatu
502 危地马拉/Guatemala
58 委内瑞拉/Venezuela
673 文莱/Brunei
256 乌干达/Uganda
380 乌克兰/Ukraine
598 乌拉圭/Uruguay
998 乌兹别克斯坦/Uzbekistan
34 西班牙/Spain
30 希腊/Greece
852 中国香港/Hong Kong, China
65 新加坡/Singapore
687 新喀里多尼亚/New Caledonia
64 新西兰/New Zealand
36 匈牙利/Hungary
963 叙利亚/Syria
1 牙买加/Jamaica
374 亚美尼亚/Armenia
47 扬马延/Jan Mayen
967 也门/Yemen
964 伊拉克/Iraq
98 伊朗/Iran
972 以色列/Israel
39 意大利/Italy
91 印度/India
62 印度尼西亚/Indonesia
44 英国/United Kingdom
1 英属维尔京群岛/British Virgin Islands
246 英属印度洋领地/British Indian Ocean Territory
962 约旦/Jordan
84 越南/Vietnam
260 赞比亚/Zambia
44 泽西/Jersey
235 乍得/Chad
350 直布罗陀/Gibraltar
56 智利/Chile
236 中非共和国/Central African Republic
`

/**
 * The template literal begins and ends with a line break. Without `trim` these would yield two
 * blank lines, and so two rows with an empty code and no name.
 */
const rows = table
  .trim()
  .split('\n')
  .map((line) => {
    // The line for Britain gives code "44", zh "英国" and en "United Kingdom". The first space ends
    // the digits, so names may hold spaces, but a slash within a name would shift the split, which
    // falls at the last slash. A line that doesn't match becomes a row of empty strings instead of
    // throwing on load.
    const [, code = '', zh = '', en = ''] = /^(\d+) (.+)\/(.+)$/.exec(line) ?? []
    // The keys of the names must equal the locale values, because `row[locale]` looks them up.
    return { code, zh, en }
  })

/** Countries and regions as one finds them in the language: China first, the others by their names. */
export function dialCodes(locale: Locale): DialCode[] {
  // Builds new objects at each call, so whatever a caller does to the result leaves the shared
  // `rows` alone.
  const named = rows.map((row) => ({ code: row.code, name: row[locale] }))
  if (locale === 'zh') return named
  // China is set apart before sorting, or it would land between Chile and Christmas Island in
  // English.
  const [first, ...others] = named
  // `localeCompare` sorts accented letters beside their plain forms: Côte d'Ivoire comes between
  // Costa Rica and Croatia, where a plain string comparison would put it after Czechia. The sort
  // works in place on `others`, which the destructuring has just created.
  return [first!, ...others.sort((a, b) => a.name.localeCompare(b.name, locale))]
}
