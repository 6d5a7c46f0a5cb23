/**
 * Places that the mall knows: region | latitude | longitude | name | name | street | street.
 * A city is found by its nearest place.
 */
export const table = `
330106 | 30.2636 | 120.1312 | 黄龙体育中心 | Huanglong Sports Centre | 曙光路1号 | 1 Shuguang Road
330106 | 30.2590 | 120.1480 | 西湖断桥 | Broken Bridge, West Lake | 北山街 | Beishan Street
330106 | 30.2793 | 120.1230 | 西溪谷广场 | Xixi Valley Plaza | 西溪路525号 | 525 Xixi Road
330106 | 30.2740 | 120.1255 | 文三数码街 | Wensan Digital Street | 文三路398号 | 398 Wensan Road
330102 | 30.2460 | 120.1695 | 河坊街 | Hefang Street | 河坊街18号 | 18 Hefang Street
330102 | 30.2433 | 120.1828 | 杭州站 | Hangzhou Station | 环城东路1号 | 1 East Ring Road
330102 | 30.2905 | 120.2130 | 杭州东站 | Hangzhou East Station | 全福桥路2号 | 2 Quanfuqiao Road
330105 | 30.2757 | 120.1630 | 武林广场 | Wulin Square | 体育场路 | Tiyuchang Road
330105 | 30.3190 | 120.1385 | 拱宸桥 | Gongchen Bridge | 桥弄街 | Qiaonong Street
330108 | 30.2084 | 120.2120 | 星光大道 | Star Avenue | 江南大道228号 | 228 Jiangnan Avenue
330109 | 30.1838 | 120.2644 | 萧山人民广场 | Xiaoshan Square | 人民路 | Renmin Road
330110 | 30.2860 | 120.0100 | 未来科技城 | Future Sci-Tech City | 文一西路998号 | 998 West Wenyi Road
110101 | 39.9147 | 116.4113 | 王府井 | Wangfujing | 王府井大街255号 | 255 Wangfujing Street
110105 | 39.9088 | 116.4597 | 国贸商城 | China World Mall | 建国门外大街1号 | 1 Jianguomenwai Avenue
110108 | 39.9841 | 116.3075 | 中关村 | Zhongguancun | 中关村大街 | Zhongguancun Street
120101 | 39.1186 | 117.1955 | 滨江道 | Binjiang Road | 滨江道步行街 | Binjiang Road
130102 | 38.0430 | 114.5250 | 北国商城 | Beiguo Mall | 中山东路188号 | 188 East Zhongshan Road
140106 | 37.8570 | 112.5620 | 五一广场 | Wuyi Square | 迎泽大街 | Yingze Avenue
150102 | 40.8420 | 111.6700 | 新华广场 | Xinhua Square | 新华大街 | Xinhua Avenue
210102 | 41.7920 | 123.4020 | 太原街 | Taiyuan Street | 太原街 | Taiyuan Street
210202 | 38.9200 | 121.6440 | 中山广场 | Zhongshan Square | 中山路 | Zhongshan Road
220104 | 43.8640 | 125.3230 | 人民广场 | People's Square | 人民大街 | Renmin Avenue
230103 | 45.7600 | 126.6430 | 秋林公司 | Qiulin Store | 东大直街320号 | 320 Dongdazhi Street
310101 | 31.2353 | 121.4800 | 人民广场 | People's Square | 南京东路 | East Nanjing Road
310115 | 31.2363 | 121.5053 | 陆家嘴 | Lujiazui | 世纪大道1号 | 1 Century Avenue
320102 | 32.0480 | 118.7960 | 新街口 | Xinjiekou | 中山东路 | East Zhongshan Road
320508 | 31.3110 | 120.6250 | 观前街 | Guanqian Street | 观前街 | Guanqian Street
320211 | 31.5290 | 120.2870 | 蠡湖公园 | Lihu Park | 环湖路 | Huanhu Road
330203 | 29.8720 | 121.5480 | 天一广场 | Tianyi Square | 中山东路188号 | 188 East Zhongshan Road
330302 | 28.0120 | 120.6540 | 五马街 | Wuma Street | 五马街 | Wuma Street
330602 | 29.9960 | 120.5830 | 鲁迅故里 | Lu Xun's Home | 鲁迅中路241号 | 241 Middle Luxun Road
340104 | 31.8520 | 117.2600 | 三里庵 | Sanli'an | 长江西路 | West Changjiang Road
350102 | 26.0850 | 119.2960 | 三坊七巷 | Three Lanes and Seven Alleys | 南后街 | Nanhou Street
350203 | 24.4500 | 118.0760 | 中山路步行街 | Zhongshan Road | 中山路 | Zhongshan Road
360102 | 28.6830 | 115.8990 | 八一广场 | Bayi Square | 八一大道 | Bayi Avenue
370102 | 36.6610 | 117.0230 | 泉城广场 | Quancheng Square | 泺源大街 | Luoyuan Street
370202 | 36.0620 | 120.3820 | 五四广场 | May Fourth Square | 东海西路 | West Donghai Road
410103 | 34.7520 | 113.6660 | 二七广场 | Erqi Square | 二七路 | Erqi Road
420102 | 30.5810 | 114.2910 | 江汉路 | Jianghan Road | 江汉路 | Jianghan Road
430102 | 28.1940 | 112.9770 | 五一广场 | Wuyi Square | 五一大道 | Wuyi Avenue
440106 | 23.1320 | 113.3270 | 天河城 | Teemall | 天河路208号 | 208 Tianhe Road
440304 | 22.5360 | 114.0580 | 市民中心 | Civic Centre | 福中三路 | Fuzhong 3rd Road
440305 | 22.5170 | 113.9350 | 海岸城 | Coastal City | 文心五路33号 | 33 Wenxin 5th Road
440402 | 22.2710 | 113.5760 | 珠海情侣路 | Lovers' Road | 情侣中路 | Middle Qinglu Road
440604 | 23.0290 | 113.1150 | 祖庙 | Foshan Ancestral Temple | 祖庙路21号 | 21 Zumiao Road
441904 | 22.8170 | 113.8070 | 长安广场 | Chang'an Square | 长青路 | Changqing Road
450103 | 22.8160 | 108.3720 | 万象城 | The Mixc | 民族大道136号 | 136 Minzu Avenue
460108 | 20.0350 | 110.3500 | 骑楼老街 | Arcade Streets | 中山路 | Zhongshan Road
460203 | 18.2520 | 109.5120 | 第一市场 | First Market | 新建街 | Xinjian Street
460302 | 16.8330 | 112.3400 | 永兴岛 | Yongxing Island | 北京路 | Beijing Road
500103 | 29.5570 | 106.5770 | 解放碑 | Jiefangbei | 民权路 | Minquan Road
510104 | 30.6570 | 104.0810 | 春熙路 | Chunxi Road | 春熙路 | Chunxi Road
520102 | 26.5780 | 106.7130 | 甲秀楼 | Jiaxiu Tower | 翠微巷8号 | 8 Cuiwei Lane
530102 | 25.0410 | 102.7060 | 翠湖公园 | Green Lake Park | 翠湖南路67号 | 67 South Cuihu Road
540102 | 29.6530 | 91.1320 | 八廓街 | Barkhor Street | 八廓街 | Barkhor Street
610103 | 34.2600 | 108.9470 | 钟楼 | Bell Tower | 南大街 | South Street
610113 | 34.2190 | 108.9640 | 大雁塔 | Giant Wild Goose Pagoda | 雁塔路 | Yanta Road
620102 | 36.0590 | 103.8350 | 东方红广场 | Dongfanghong Square | 庆阳路 | Qingyang Road
630103 | 36.6200 | 101.7790 | 中心广场 | Central Square | 西大街 | West Street
640104 | 38.4660 | 106.2780 | 鼓楼 | Drum Tower | 解放东街 | East Jiefang Street
650102 | 43.7930 | 87.6260 | 国际大巴扎 | Grand Bazaar | 解放南路 | South Jiefang Road
`
