/**
 * The menus by seller. A line with # begins a category; the others are dishes:
 * picture | price/former price | sold | choices | name | name | brief | brief. "sold-out" in place of choices: no stock.
 */
export const menus: Record<number, string> = {
  41: `
# 主食 | Mains
🥘 | 22.8/28 | 926 | - | 番茄滑蛋饭 | Tomato and egg rice | 番茄现熬，配时蔬 | Slow-cooked tomato, with greens
🍜 | 26 | 801 | - | 鲜虾云吞面 | Prawn wonton noodles | 每日现包 | Folded every morning
🍛 | 29.9/36 | 655 | portion heat | 咖喱牛腩饭 | Beef brisket curry | 慢炖两小时 | Simmered for two hours
🍱 | 27.5 | 412 | - | 照烧鸡腿饭 | Teriyaki chicken rice | 整只去骨鸡腿 | A whole boned leg
🍝 | 16 | 388 | portion | 葱油拌面 | Scallion oil noodles | 小葱慢火熬香 | Scallions fried until sweet
🍚 | 2 | 540 | - | 五常米饭 | Steamed rice | 当季新米 | This season's harvest
# 小炒 | From the wok
🥩 | 38 | 364 | heat | 小炒黄牛肉 | Beef with green chillies | 大火快炒，很下饭 | Flash-fried, made for rice
🍤 | 48/58 | 208 | - | 龙井虾仁 | Longjing tea prawns | 手剥河虾，明前龙井 | River prawns with spring tea
🍖 | 36 | 297 | - | 糖醋小排 | Sweet and sour ribs | 香醋收汁 | Glazed in black vinegar
🍆 | 19 | 233 | - | 鱼香茄子煲 | Aubergine clay pot | 软糯入味 | Soft, in garlic sauce
🥦 | 15 | 176 | - | 蒜蓉西兰花 | Garlic broccoli | 清爽少油 | Crisp and light
🦀 | 68 | 95 | sold-out | 蟹粉豆腐 | Crab roe tofu | 每日限量二十份 | Twenty bowls a day
# 汤品 | Soups
🍲 | 24 | 187 | - | 笋干老鸭汤 | Duck and bamboo soup | 砂锅煨足四小时 | Four hours in a clay pot
🌽 | 18 | 142 | - | 玉米排骨汤 | Corn and rib soup | 清甜不腻 | Clear and sweet
# 甜点 | Desserts
🍮 | 9.9 | 260 | - | 焦糖布丁 | Caramel pudding | 鲜奶蒸制 | Steamed with fresh milk
🍡 | 12 | 131 | - | 桂花糯米团 | Osmanthus rice balls | 淋满觉陇桂花蜜 | With osmanthus honey
# 饮品 | Drinks
🧋 | 15 | 610 | sugar ice | 桂花乌龙奶茶 | Osmanthus milk tea | 少糖、去冰可选 | As sweet and cold as you like
🍋 | 10 | 305 | - | 手打柠檬茶 | Iced lemon tea | 整颗香水柠檬 | A whole lemon in each cup`,
  42: `
# 云吞 | Wontons
🥟 | 18 | 720 | portion | 鲜肉小云吞 | Pork wontons | 皮薄如纸，骨汤打底 | Paper-thin, in bone broth
🦐 | 26/30 | 534 | portion | 整虾大云吞 | Whole prawn wontons | 一颗一只虾 | A prawn in every one
🌶️ | 19 | 311 | heat | 红油抄手 | Wontons in chilli oil | 自炼红油 | Our own chilli oil
# 面条 | Noodles
🍜 | 28 | 468 | - | 牛腩竹升面 | Brisket noodle soup | 鸭蛋和面，爽滑弹牙 | Springy duck-egg noodles
🍝 | 17 | 205 | - | 虾籽捞面 | Shrimp roe noodles | 配一碗清汤 | With a bowl of broth
# 小菜 | Sides
🥬 | 9 | 290 | - | 蚝油生菜 | Lettuce in oyster sauce | 现烫现淋 | Blanched to order
🥚 | 3 | 402 | - | 溏心卤蛋 | Soft soy egg | 卤足一夜 | Steeped overnight`,
  43: `
# 奶茶 | Milk tea
🧋 | 14 | 1980 | sugar ice | 黑糖珍珠奶茶 | Brown sugar pearl tea | 珍珠每两小时现煮 | Pearls cooked every two hours
🍵 | 17 | 860 | sugar ice | 抹茶鲜奶 | Matcha latte | 径山抹茶 | Stone-ground matcha
🥥 | 16 | 742 | ice | 生椰乌龙 | Coconut oolong | 冷榨椰乳 | Cold-pressed coconut milk
# 果茶 | Fruit tea
🍓 | 19/23 | 1130 | sugar | 芝士草莓 | Strawberry cheese tea | 八颗草莓一杯 | Eight strawberries a cup
🥭 | 18 | 954 | - | 杨枝甘露 | Mango pomelo sago | 芒果、西柚、西米 | Thick, cold and fruity
🍇 | 19 | 620 | - | 多肉葡萄冻 | Grape jelly tea | 手剥巨峰葡萄 | Grapes peeled by hand`,
  44: `
# 寿司 | Sushi
🍣 | 42/52 | 310 | - | 三文鱼握寿司六贯 | Six salmon nigiri | 冰鲜厚切 | Thick cut, never frozen
🍙 | 12 | 188 | - | 金枪鱼饭团 | Tuna rice ball | 海苔另装，保持酥脆 | Seaweed packed apart
# 定食 | Set meals
🍱 | 58 | 246 | portion | 蒲烧鳗鱼饭 | Grilled eel rice | 炭火三烤三刷 | Glazed three times over charcoal
🍥 | 36 | 172 | - | 豚骨拉面 | Pork bone ramen | 汤面分装 | Broth packed apart
# 小食 | Sides
🍤 | 28 | 139 | - | 大虾天妇罗 | Prawn tempura | 四只，配萝卜泥 | Four, with grated radish
🍢 | 18 | 97 | - | 关东煮 | Oden | 昆布高汤 | In kelp broth`,
  45: `
# 披萨 | Pizza
🍕 | 45 | 7 | portion | 玛格丽特披萨 | Margherita | 面团冷发酵两天 | Dough risen for two days
🍄 | 56 | 3 | portion | 松露蘑菇披萨 | Truffle mushroom pizza | 三种菌菇 | Three kinds of mushroom
# 意面小食 | Pasta and sides
🍝 | 32 | 2 | - | 番茄肉酱面 | Spaghetti bolognese | 现刨帕玛森 | With grated parmesan
🥖 | 12 | 0 | - | 蒜香法棍 | Garlic bread | 黄油烤脆 | Toasted in butter`,
  46: `
# 汉堡 | Burgers
🍔 | 29/35 | 1320 | - | 双层芝士牛肉堡 | Double cheeseburger | 现煎牛肉饼 | Patties seared to order
🌯 | 19 | 540 | heat | 脆鸡肉卷 | Crispy chicken wrap | 蜂蜜芥末酱 | With honey mustard
# 炸物 | Fried
🍗 | 22 | 980 | heat | 脆皮炸鸡两块 | Two pieces of fried chicken | 外脆里多汁 | Crunchy and juicy
🍟 | 11 | 1105 | portion | 海盐粗薯 | Sea salt chips | 带皮现炸 | Skin on
# 饮品 | Drinks
🥤 | 6 | 870 | - | 冰可乐 | Iced cola | 大杯 | A large cup`,
  47: `
# 蛋糕 | Cakes
🍰 | 28 | 430 | - | 草莓奶油切块 | Strawberry shortcake | 动物奶油，当天现做 | Fresh cream, made today
🎂 | 138/168 | 86 | - | 六寸生日蛋糕 | Six-inch birthday cake | 附蜡烛和餐具 | With candles and forks
🧁 | 15 | 212 | - | 香草杯子蛋糕 | Vanilla cupcake | 看得见香草籽 | With real vanilla seeds
# 烘焙 | Bakes
🥐 | 12 | 566 | - | 黄油可颂 | Butter croissant | 二十七层酥皮 | Twenty-seven layers
🥧 | 8 | 640 | - | 葡式蛋挞 | Custard tart | 出炉即送 | Straight from the oven`,
  48: `
# 冒菜 | Hot pots
🍲 | 36/42 | 890 | portion heat | 肥牛冒菜 | Beef hot pot for one | 八样配菜，送米饭 | Eight vegetables, with rice
🐟 | 39 | 476 | heat | 酸菜鱼 | Fish with pickled greens | 黑鱼片，无刺 | Boneless slices
🍄 | 26 | 214 | - | 菌菇清汤锅 | Mushroom broth pot | 不辣也鲜 | Mild and savoury
# 小吃 | Snacks
🥓 | 16 | 520 | - | 现炸小酥肉 | Crispy pork strips | 花椒飘香 | With Sichuan pepper
🍧 | 7 | 388 | - | 红糖冰粉 | Brown sugar ice jelly | 解辣必备 | Puts out the fire`,
  49: `
# 沙拉 | Salads
🥗 | 29 | 410 | - | 香煎鸡胸沙拉 | Seared chicken salad | 油醋汁另装 | Dressing packed apart
🥑 | 35/39 | 286 | - | 牛油果藜麦碗 | Avocado quinoa bowl | 配溏心蛋 | With a soft egg
# 简餐果汁 | Sandwiches and juice
🥪 | 19 | 322 | - | 全麦金枪鱼三明治 | Wholemeal tuna sandwich | 面包每日现烤 | On bread baked today
🍊 | 16 | 198 | ice | 鲜榨橙汁 | Fresh orange juice | 四个橙子，不加水 | Four oranges, no water`,
  50: `
# 饺子 | Dumplings
🥟 | 20 | 1240 | portion | 猪肉白菜水饺 | Pork and cabbage dumplings | 手擀皮，十二只 | Twelve, rolled by hand
🦐 | 28 | 705 | portion | 虾仁三鲜水饺 | Prawn and chive dumplings | 一口一包汁 | Full of juice
# 早点 | Breakfast
🥯 | 7 | 860 | - | 芝麻烧饼 | Sesame flatbread | 炉火现烤 | From a clay oven
🥣 | 6 | 590 | - | 南瓜小米粥 | Pumpkin millet porridge | 熬出米油 | Slow-cooked and silky
🥛 | 4 | 930 | - | 现磨豆浆 | Fresh soy milk | 每早现磨 | Ground every morning`,
  51: `
# 水果 | Fruit
🍉 | 12.8 | 660 | - | 西瓜果切 | Cut watermelon | 一盒五百克 | A box of 500 g
🍌 | 8.9 | 412 | - | 香蕉四根 | Four bananas | 自然熟 | Ripe today
# 零食乳品 | Snacks and dairy
🥛 | 13.9 | 530 | - | 鲜牛奶一升 | Fresh milk, one litre | 冷藏配送 | Delivered cold
🍿 | 9.5 | 218 | - | 焦糖爆米花 | Caramel popcorn | 追剧大桶装 | A tub for a film
🍦 | 6/8 | 745 | - | 牛乳甜筒 | Milk ice cream cone | 加冰袋配送 | Packed with ice`,
  52: `
# 煲仔饭 | Clay pot rice
🍚 | 28 | 310 | - | 腊味煲仔饭 | Cured sausage rice | 锅巴金黄 | With a golden crust
🍗 | 26 | 244 | - | 香菇滑鸡饭 | Chicken and mushroom rice | 生米现煲 | Cooked from raw rice
# 炖汤 | Soups
🍲 | 15 | 120 | - | 椰子炖鸡汤 | Coconut chicken soup | 原盅隔水炖 | Steamed in its own pot`,
}
