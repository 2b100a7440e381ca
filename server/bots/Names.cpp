#include "server/bots/Names.h"

#include <iterator>

namespace {

constexpr const char* Surnames[] = {
    "秦", "顾", "沈", "陆", "燕", "楚", "叶", "萧", "裴", "江", "谢", "苏", "温", "白", "林", "宋", "韩", "孟",
    "柳", "方", "卫", "唐", "薛", "崔", "卢", "郑", "王", "李", "赵", "周", "吴", "冯", "陈", "褚", "蒋", "杨",
    "朱", "许", "何", "吕", "施", "张", "孔", "曹", "严", "华", "金", "魏", "陶", "姜", "戚", "邹", "喻", "柏",
    "石", "窦", "章", "云", "潘", "葛", "范", "彭", "郎", "鲁", "韦", "昌", "马", "苗", "凤", "花", "俞"};
constexpr const char* Offered[] = {"照夜", "长风", "听雪", "归舟", "小楼", "天阔", "问剑", "怀瑾", "清辉",
                                   "无忧", "临渊", "逐月", "子衿", "远山", "若水", "行止", "望舒", "破阵"};
constexpr const char* Borne[] = {
    "飞虎", "伯言", "铁衣", "青霜", "啸天", "元吉", "定远", "惊鸿", "破虏", "拂尘", "九歌", "知秋",
    "横槊", "醉月", "千里", "守拙", "鸣镝", "挽弓", "长缨", "孤鸿", "寒川", "照影", "踏雪", "凌风",
    "沐雨", "风起", "星河", "观澜", "秋水", "玉露", "晚舟", "松涛", "竹影", "梅隐", "兰舟", "菊仙",
    "文渊", "武略", "承志", "怀远", "安邦", "定国", "平川", "开疆", "拓野", "镇岳", "飞鸢", "玉笛",
    "横戈", "银枪", "铁骑", "冰河", "夜行", "晓梦", "朝歌", "暮山", "擎苍", "揽月", "摘星", "逐日",
    "追风", "不群", "不器", "若愚", "若谷", "思齐", "见贤", "景行", "明德", "致远", "宁静"};

} // namespace

Value Names::offer(World& world) {
    constexpr size_t AtOnce = 6;
    Value names = Value::list();
    for (size_t i = 0; i < AtOnce; ++i) {
        std::string given = Offered[world.random() % std::size(Offered)];
        names.push(Surnames[world.random() % std::size(Surnames)] + given);
    }
    world.answer("getNames").set("names", names);
    return names;
}

std::string Names::ofLord(int64_t number) {
    // Each surname goes through all given names before one comes again.
    constexpr size_t Step = 7;
    auto n = static_cast<size_t>(number);
    size_t surname = n % std::size(Surnames), round = n / std::size(Surnames);
    return std::string(Surnames[surname]) + Borne[(round + surname * Step) % std::size(Borne)];
}
