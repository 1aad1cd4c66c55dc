/*
 * Looks up a menu title in a fixed table and puts the English below it. The Chinese title itself
 * is the key, so the table and the places that define the commands have to keep the same spelling.
 * A title without a row is no error and comes back as it was.
 */
#include "game/debug/menus/menu_english.h"

namespace debug {

// Keys are compared character by character, with their line breaks, brackets and commas. That is
// why "设置无限体力（秒）" and "设置无限体力/秒" each need a row although their English is the same. The order of
// the rows matters only if a key came twice, when the first would win.
constexpr std::pair<TextView, TextView> EnglishTitles[] = {
    {"老QV", "Older"},
    {"QV3新增", "Newer"},
    {"设置钻石", "Set gems"},
    {"设置体力", "Set lives"},
    {"设置无限体力（秒）", "Endless lives (seconds)"},
    {"设置无限体力/秒", "Endless lives (seconds)"},
    {"设置建筑币", "Set rubies"},
    {"设置货币(填入ID,数量)", "Set a currency (id, amount)"},
    {"设置道具ID/数量", "Set an item (id, amount)"},
    {"通关(MapId,LevelId)", "Win a level"},
    {"厨具等级(MapID@UpgradeID, 等级123)", "Cooker's level (…, 1 to 3)"},
    {"timeline等级", "Tier of the timeline"},
    {"补满全部建筑所需碎片", "All fragments for buildings"},
    {"用户属性", "Player's properties"},
    {"登出", "Log out"},
    {"强制显示多语言key", "Show the texts' keys"},
    {"升级商店Debug模式", "Debug the upgrade shop"},
    {"交叉推广", "Cross promotion"},
    {"关闭LOG输出", "Log off"},
    {"开关debug", "Debug on or off"},
    {"打开FB好友", "Facebook friends"},
    {"弹出公用奖励", "Show a reward"},
    {"清空存档", "Clear the save"},
    {"预览单个建筑", "Preview a building"},
    {"退出预览单个建筑状态", "End the preview"},
    {"打开解锁餐厅弹窗", "Window: new restaurant"},
    {"打开区域完成弹窗", "Window: area finished"},
    {"隐藏地图", "Hide the town"},
    {"隐藏InGameDebug", "Hide this console"},
    {"场内引导(0恢复1无限2屏蔽)", "Level guides (0 usual, 1 endless, 2 off)"},
    {"自动蛋糕", "Sweets by themselves"},
    {"设置道具\n(数量,BoostsId)", "Set boosts"},
    {"设置厨具等级\n(等级,MapId)", "Set a kitchen's level"},
    {"机器人延迟", "Robot's delays"},
    {"跳关(1239为道具)", "Go to a level (1239: boosts)"},
    {"解锁关卡(填好id和星数)", "Unlock a level (id, stars)"},
    {"存档冲突", "Save conflict"},
    {"输出\nDownLoad下文件信息", "List downloaded files"},
    {"磁盘空间已满\n弹版", "Notice: disk full"},
    {"机器人上菜", "Robot serves"},
    {"直接成功", "Win"},
    {"直接成功-夏日关卡(2星)", "Win a summer level (2 stars)"},
    {"直接成功-夏日关卡(3星)", "Win a summer level (3 stars)"},
    {"直接失败", "Lose"},
    {"设置速度(大于0)", "Speed (above 0)"},
    {"速度+1", "Speed + 1"},
    {"速度-1", "Speed - 1"},
    {"3倍速", "Speed 3"},
    {"5倍速", "Speed 5"},
    {"10倍速", "Speed 10"},
    {"速度恢复", "Usual speed"},
    {"开关FPS", "FPS on or off"},
    {"本关最大Combo", "Level's best combo"},
};

// "直接失败" becomes "直接失败\nLose", while "Retry dialog", which has no row, is returned unchanged. The
// whole title must match, so "直接成功" does not pick up the rows for two or three stars that begin
// with it.
Text WithEnglish(const Text& title) {
    auto row = std::ranges::find(EnglishTitles, title.View(), &std::pair<TextView, TextView>::first);
    return row == std::end(EnglishTitles) ? title : title + "\n" + row->second;
}

}  // namespace debug
