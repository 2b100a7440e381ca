#include "server/bots/Chatter.h"

#include <iterator>

namespace {

struct Line {
    const char* words;
    /// Levels at which a lord can say it. Nobody is heard below the first.
    int64_t from = 20, to = 99;
};

constexpr Line Lines[] = {
    {"初来乍到，请各位主公多多关照！", 20, 23},
    {"虎牢关的吕布好凶，谁来支个招？", 20, 28},
    {"前排放肉盾，后排放军师，稳得很。"},
    {"今日招贤，又是一堆元神……"},
    {"终于招到关羽了！！！"},
    {"演武场又被人打下来三名，不服再战！"},
    {"试炼塔十层有过的吗？求阵容。", 28},
    {"听说进了军团，借将就方便多了。", 22},
    {"领地巡逻记得睡前派出去。"},
    {"黑市晚上九点刷新，别忘了看看。"},
    {"攒钱升技能，比攒钱买丹划算。"},
    {"谁的矿没人守？我可来了啊。", 35},
    {"刚才那场打得痛快，多谢指教！"},
    {"精英关卡记得每天打满三次。"},
    {"半个时辰才两点军令，哪里够打。"},
    {"天命石好缺，大家都从哪儿攒的？"},
    {"新来的主公先把主线推过去，别急着花钻石。"},
    {"法师队遇上冲锋骑兵，只有哭的份。"},
    {"征收令用完了，今天到此为止。"},
    {"擂台五连胜！"},
    {"原来神兵要攒这么多碎片……"},
    {"求问：赵云和马超先养哪个？"},
    {"今天的签到奖励不错，别忘了领。"},
    {"附魔又洗出了绿字，心疼石头。", 24},
    {"木人阵拿多少分才算高手？"},
    {"听说左慈能把人变成羊，是真的吗？"},
    {"奇遇里的宝箱，第一个是白送的。"},
    {"经验丹别乱喂，先喂主力。"},
    {"炼狱第一关就躺下了，容我再练练。", 20, 28},
    {"有人跟我一样只为看皮影打架吗？"},
    {"刚升四十级，宝物终于开了！", 40, 41},
    {"军粮见底了，明日再战。"},
};

} // namespace

Chatter::Remark Chatter::make(int64_t number, std::mt19937& dice) {
    const Line& line = Lines[static_cast<size_t>(number) % std::size(Lines)];
    Lords::Lord lord;
    do lord = Lords::atRank(1 + dice() % Lords::Places);
    while (lord.level < line.from || lord.level > line.to);
    return {lord, line.words};
}
