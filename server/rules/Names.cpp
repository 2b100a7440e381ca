#include "server/rules/Names.h"

#include <iterator>

namespace {

constexpr const char* Surnames[] = {"秦", "顾", "沈", "陆", "燕", "楚", "叶", "萧", "裴", "江", "谢", "苏",
                                    "温", "白", "林", "宋", "韩", "孟", "柳", "方", "卫", "唐", "薛"};
constexpr const char* Offered[] = {"照夜", "长风", "听雪", "归舟", "小楼", "天阔", "问剑", "怀瑾", "清辉",
                                   "无忧", "临渊", "逐月", "子衿", "远山", "若水", "行止", "望舒", "破阵"};
constexpr const char* Borne[] = {"飞虎", "伯言", "铁衣", "青霜", "啸天", "元吉", "定远", "惊鸿", "破虏",
                                 "拂柳", "九歌", "知秋", "横江", "醉月", "千里", "守拙", "鸣镝", "挽弓"};

} // namespace

Value Names::offer(World& world) {
    constexpr size_t AtOnce = 6;
    Value names = Value::list();
    for (size_t i = 0; i < AtOnce; ++i)
        names.push(std::string(Surnames[world.random() % std::size(Surnames)]) +
                   Offered[world.random() % std::size(Offered)]);
    world.answer("getNames").set("names", names);
    return names;
}

std::string Names::ofRival(int64_t number) {
    auto n = static_cast<size_t>(number);
    return std::string(Surnames[n % std::size(Surnames)]) + Borne[n % std::size(Borne)];
}
