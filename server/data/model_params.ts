/** What models are searched by: the key, its field in the search, its name and its options. */
const table = `
clutch_type clutchTypeList 离合形式 湿式多片 干式 滑动离合
cooling_system coolingSystemList 冷却方式 水冷 风冷 油冷
emissions_standards emissionsStandards 排放标准 国四 国五
drive_line_type driveLineTypeList 传动方式 链条 皮带 轴传动
engine_stroke engineStrokeList 冲程 二冲程 四冲程
petrol_type petrolTypeList 燃油标号 92# 95# 98#
rear_swing_arm rearSwingArmList 后摇臂 双摇臂 单摇臂
Wheel_type wheelTypeList 轮毂形式 铸造铝轮 辐条轮 锻造铝轮
engine_type engineTypeList 发动机形式 单缸 并列双缸 V型双缸 直列四缸
is_abs absList ABS 无 前轮 前后双通道
start_type start_type 启动方式 电启动 电启动加脚启动`

export const paramGroups = table
  .trim()
  .split('\n')
  .map((line) => {
    const [paramsKey, field, paramsRemark, ...paramsItem] = line.split(' ') as [
      string,
      string,
      string,
      ...string[],
    ]
    return { paramsKey, field, paramsRemark, paramsItem }
  })
