/**
 * Parses comma-separated entries of an id and a Latin name into a map from number to name. Both
 * maps below are built with it at load and keep the written order, which the grouped city list
 * shows to the app. Their names also take precedence over spelling an area's name character by
 * character, so an entry here decides how that area reads in English. If an id appears twice, the
 * later name wins.
 */
const read = (table: string) =>
  new Map(
    table.split(',').map((entry) => {
      // Trimming removes the line breaks and spaces around an entry. The first space ends the id
      // and the rest is joined again, so a name may itself contain spaces. A comma after the last
      // entry would add id 0 with an empty name.
      const [id, ...name] = entry.trim().split(' ')
      return [Number(id), name.join(' ')]
    }),
  )

/** The cities of the known places, with their names in Latin letters. */
export const cities = read(`
110100 Beijing, 430100 Changsha, 220100 Changchun, 510100 Chengdu, 500100 Chongqing, 210200 Dalian,
441900 Dongguan, 440600 Foshan, 350100 Fuzhou, 440100 Guangzhou, 520100 Guiyang, 460100 Haikou, 330100 Hangzhou,
230100 Harbin, 340100 Hefei, 150100 Hohhot, 370100 Jinan, 530100 Kunming, 620100 Lanzhou, 540100 Lhasa,
360100 Nanchang, 320100 Nanjing, 450100 Nanning, 330200 Ningbo, 370200 Qingdao, 460300 Sansha, 460200 Sanya,
310100 Shanghai, 330600 Shaoxing, 210100 Shenyang, 440300 Shenzhen, 130100 Shijiazhuang, 320500 Suzhou,
140100 Taiyuan, 120100 Tianjin, 330300 Wenzhou, 420100 Wuhan, 650100 Wulumuqi, 320200 Wuxi, 350200 Xiamen,
610100 Xi'an, 630100 Xining, 640100 Yinchuan, 410100 Zhengzhou, 440400 Zhuhai`)

/** The districts of the known places. */
export const districts = read(`
330106 Xihu, 330102 Shangcheng, 330105 Gongshu, 330108 Binjiang, 330109 Xiaoshan, 330110 Yuhang, 110101 Dongcheng,
110105 Chaoyang, 110108 Haidian, 120101 Heping, 130102 Chang'an, 140106 Yingze, 150102 Xincheng, 210102 Heping,
210202 Zhongshan, 220104 Chaoyang, 230103 Nangang, 310101 Huangpu, 310115 Pudong, 320102 Xuanwu, 320508 Gusu,
320211 Binhu, 330203 Haishu, 330302 Lucheng, 330602 Yuecheng, 340104 Shushan, 350102 Gulou, 350203 Siming,
360102 Donghu, 370102 Lixia, 370202 Shinan, 410103 Erqi, 420102 Jiang'an, 430102 Furong, 440106 Tianhe,
440304 Futian, 440305 Nanshan, 440402 Xiangzhou, 440604 Chancheng, 441904 Chang'an, 450103 Qingxiu, 460108 Meilan,
460203 Jiyang, 460302 Xisha, 500103 Yuzhong, 510104 Jinjiang, 520102 Nanming, 530102 Wuhua, 540102 Chengguan,
610103 Beilin, 610113 Yanta, 620102 Chengguan, 630103 Chengzhong, 640104 Xingqing, 650102 Tianshan`)
