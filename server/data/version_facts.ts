// What is stated of every version: parameters and equipment, about 250 rows in all.

export interface Param {
  key: string
  name: string
  /**
   * Empty where there is none; the table writes that as "-".
   */
  unit: string
  classId: number
  className: string
  /** What vehicles have; one of them each. */
  values: string[]
}

/** A line with "#" begins a class: its number and name. Then key, name, unit and values. */
const stated = `
# 1 基本参数
brand_place 产地 - 重庆/浙江/广东/江苏
vehicle_class 车型级别 - 中排量/大排量/小排量
launch_time 上市时间 - 2023年5月/2023年9月/2024年3月
engine_displacement_precise 排量 cc 471/649/249/799
max_power 最大功率 kW 35/50/21/70
max_torque 最大扭矩 N·m 43/62/23.5/77
max_speed 最高车速 km/h 165/190/135/210
fuel_tank 油箱容量 L 15/16.5/12/20
seat_height 座高 mm 790/810/835/780
warranty_time 整车质保 - 3年或3万公里/2年或2万公里/3年不限里程
# 2 实测数据
test_speed_100 零百加速 s 5.21/4.32/7.8/3.9
test_brake 刹车距离 m 38.6/40.1/39.5
test_oil_consume 油耗 L/100km 3.2/4.1/2.6
test_wheels_horsepower 轮上马力 ps 44.1/60.3/25.2/88
# 3 发动机
engine_model 发动机型号 - KV471/KV650/KV250
engine_type 发动机形式 - 并列双缸/单缸/直列四缸/V型双缸
engine_stroke 冲程 - 四冲程
cylinder_bore 缸径 mm 67/83/78
cylinder_travel 行程 mm 66.8/60/61.2
compression 压缩比 - 10.7:1/11.6:1/12:1
valves 每缸气门数 - 4/2
cooling_system 冷却方式 - 水冷/油冷/风冷
fuel_supply 供油方式 - 电喷
petrol_type 燃油标号 - 92#/95#
emissions_standards 排放标准 - 国四
start_type 启动方式 - 电启动
# 4 传动
clutch_type 离合形式 - 湿式多片/滑动离合
gears 挡位数 - 6/5
drive_line_type 传动方式 - 链条/皮带/轴传动
# 5 车体
motor_length 车长 mm 2090/2180/2015/2240
motor_width 车宽 mm 785/830/760/910
motor_height 车高 mm 1130/1180/1095/1390
wheelbase 轴距 mm 1416/1445/1370/1510
ground_clearance 最小离地间隙 mm 145/160/210
curb_weight 整备质量 kg 189/206/158/231
rake_angle 前倾角 ° 25.5/24.8/26.4
max_load 最大载重 kg 150/180
frame_type 车架形式 - 钢管编织/双翼梁铝合金/摇篮式钢管
# 6 刹车系统
front_brake 前制动 - 双碟对置四活塞卡钳/单碟浮动双活塞卡钳
front_disc 前碟直径 mm 298/320/265
rear_brake 后制动 - 单碟单活塞卡钳
rear_disc 后碟直径 mm 240/220
abs_type 防抱死系统 - 前后双通道/前轮单通道
# 7 悬挂系统
front_shock 前悬挂 - 倒立式液压减震/正立式液压减震
front_shock_travel 前悬挂行程 mm 120/140/200
rear_shock 后悬挂 - 中置单筒减震/双筒减震
rear_shock_travel 后悬挂行程 mm 50/60/190
rear_swing_arm 后摇臂 - 双摇臂/单摇臂
# 8 轮胎
front_tire 前轮规格 - 120/70 ZR17|110/80 R19|90/90-21
rear_tire 后轮规格 - 160/60 ZR17|150/70 R17|140/80-18
wheel_type 轮毂形式 - 铸造铝轮/辐条轮
tire_brand 轮胎品牌 - 正新/朝阳/倍耐力
# 9 电动系统
battery_capacity 电池容量 kWh 3.2/4.8
charge_time 充电时间 h 4/6
`

/**
 * Tyre sizes hold slashes themselves, so such a line parts its values with bars: "120/70
 * ZR17|110/80 R19" gives two values. A single size without a bar would be cut at its slash.
 */
const split = (values: string) => values.split(values.includes('|') ? '|' : '/')

/**
 * Goes through the lines from top to bottom and carries the class of the last "#" line along for
 * the rows below it. Order counts: a row above the first "#" line would get class 0 and no class
 * name.
 */
function read(text: string) {
  let classId = 0
  let className = ''
  return text
    .trim()
    .split('\n')
    .flatMap((line): Param[] => {
      // Single spaces part the fields, so key, name and unit can't hold any. In "# 8 轮胎" the
      // second field is the class number and the third its name.
      const [key, name, third = '', ...rest] = line.split(' ')
      if (key === '#') {
        ;[classId, className] = [Number(name), third]
        return []
      }
      // Puts back the spaces that the split took out of values such as "160/60 ZR17".
      const values = split(rest.join(' '))
      return [{ key, name, unit: third === '-' ? '' : third, classId, className, values }]
    })
}

/** What a workshop needs to know: long lists of the same kind. */
const workshop: [classId: number, className: string, suffix: string, unit: string, of: string][] = [
  [
    10,
    '拧紧扭矩',
    '扭矩',
    'N·m',
    '前轴 后轴 前制动钳 后制动钳 前制动盘 后制动盘 缸盖 气门室盖 火花塞 放油螺栓 机油滤芯 前链轮 后链轮 ' +
      '转向轴 上三星台 下三星台 摇臂轴 后减震上 后减震下 排气管接口 消音器 发动机吊架 离合器中心 磁电机 ' +
      '水泵 节温器盖 侧撑 中撑 脚踏 变速杆 制动踏板 车把压块 把手平衡块 后视镜 座垫锁 油箱 大灯支架 尾架 ' +
      '前挡泥板 后挡泥板 链罩 仪表 喇叭 牌照架 电瓶压板 散热器 空滤盒 曲轴箱 油底壳 机油泵 凸轮轴盖 张紧器 ' +
      '前叉夹紧 手把开关 拉线座 护杠',
  ],
  [
    11,
    '保养周期',
    '周期',
    'km',
    '机油 机油滤芯 空气滤芯 火花塞 冷却液 制动液 气门间隙 链条清洁 链条张紧 离合间隙 前叉油 轮胎检查 ' +
      '制动片 制动盘 电瓶 灯光 轴承 摇臂润滑 节气门清洁 燃油滤芯 碳罐 转向检查 紧固件 侧撑开关',
  ],
  [
    12,
    '电气与油液',
    '规格',
    '',
    '电瓶 磁电机 主保险 点火保险 大灯保险 风扇保险 ABS保险 仪表保险 近光灯 远光灯 转向灯 尾灯 牌照灯 位置灯 ' +
      '机油 前叉油 冷却液 制动液 链条油 火花塞 燃油泵 喷油嘴 节气门 传感器接口 诊断接口 充电接口 ' +
      '启动电机 整流器 继电器 风扇 水温传感器 氧传感器 曲轴传感器 倾倒开关 侧撑开关 离合开关 制动灯开关 喇叭',
  ],
]

/**
 * Each part gets three values: 8, 12 and 20, raised by 4 for each place in the list and starting
 * over after nine; kilometres are multiplied by 500. The second part of class 11 so gets 6000,
 * 8000 and 12000. The key holds the place too, so a part inserted in the middle shifts the keys of
 * those after it.
 */
const made = workshop.flatMap(([classId, className, suffix, unit, of]) =>
  of.split(' ').map((part, i) => ({
    key: `workshop_${classId}_${i}`,
    name: part + suffix,
    unit,
    classId,
    className,
    values: [8, 12, 20].map((value) => String((value + (i % 9) * 4) * (unit === 'km' ? 500 : 1))),
  })),
)

/**
 * Classes 1 to 9 come from the table and 10 to 12 from the workshop lists; a number used in both
 * would put two classes under one id.
 */
export const params = [...read(stated), ...made]

/** Groups of equipment by their number. */
const groups: [id: number, name: string, items: string][] = [
  [
    1,
    '发动机配置',
    '电子节气门 滑动离合 快速升挡 快速降挡 自动启停 可变气门正时 平衡轴 双火花塞 碳纤维排气 铝合金护板 ' +
      '机油冷却器 启动锁止',
  ],
  [
    2,
    '主/被动安全配置',
    'ABS防抱死 弯道ABS TCS牵引力控制 防翘头控制 坡道辅助 胎压监测 盲区监测 前向碰撞预警 紧急制动提示 ' +
      '倾倒熄火 发动机护杠 手把护罩 防盗报警 电子围栏 车身稳定系统 侧撑熄火',
  ],
  [
    3,
    '操控配置辅助',
    '定速巡航 自适应巡航 骑行模式 转向阻尼器 可调前悬挂 可调后悬挂 电控悬挂 可调刹车手柄 可调离合手柄 ' +
      '可调风挡 电动风挡 可调脚踏 可调座高 倒车辅助 牵引力分级 弹射起步',
  ],
  [
    4,
    '多媒体配置',
    'TFT彩色仪表 蓝牙连接 手机投屏 导航 USB接口 Type-C接口 无线充电 行车记录仪 音响 语音控制 远程启动 ' +
      '4G网联 轨迹记录 固件升级',
  ],
  [
    5,
    '灯光配置',
    'LED大灯 LED尾灯 LED转向灯 日间行车灯 弯道辅助灯 自动大灯 雾灯 转向自动回位 双闪 伴我回家 氛围灯 迎宾灯',
  ],
  [
    0,
    '其他配置',
    '无钥匙启动 手把加热 座椅加热 边箱 尾箱 中撑 货架 随车工具 油箱锁 低座垫 后扶手 挡泥板',
  ],
]

export interface Equipment {
  key: string
  name: string
  /**
   * 0 is a real group, so a test for truth would lose it.
   */
  groupId: number
  groupName: string
}

/**
 * The key counts groups by position, while groupId is the number written beside them: the last
 * group has position 5 and number 0, so its first item is configure_5_0 in group 0. Moving a group
 * or an item changes keys.
 */
export const equipment: Equipment[] = groups.flatMap(([groupId, groupName, items], group) =>
  items.split(' ').map((name, i) => ({ key: `configure_${group}_${i}`, name, groupId, groupName })),
)
