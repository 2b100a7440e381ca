#include "server/rules/NewLord.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/bots/Bots.h"
#include "server/rules/Days.h"
#include "server/rules/Mails.h"
#include "server/rules/events/Events.h"
#include "tables/DataBase.h"

#include <map>

namespace {

/// The first of each chain.
Value firstTasks() {
    Value tasks = Value::list();
    for (const Table::Row& task : DataBase::table("s_task").all("preTaskId", 0))
        tasks.push(Value::record({{"taskId", task["taskId"]}, {"status", 0}}));
    return Value::record({{"taskInfos", tasks}});
}

/// All stages of a kind, none of them begun. The first VIP level is a gift, and nobody can pay for the others.
Value achievements(int kind) {
    constexpr int VipLevel = 14;
    std::map<int64_t, Value> types;
    for (const Table::Row& row : DataBase::table("s_achievement").all("kind", kind)) {
        if (row["dataType"] == VipLevel && row["finishValue"].toInt() > 1) continue;
        Value awards = Value::list();
        for (const Value& award : Value::parse(row["awardList"].toText()).items())
            awards.push(Value::record({{"vip", award[0]}, {"type", award[1]}, {"item", award[2]}})
                            .set("count", award[3])
                            .set("status", 0));
        Value& stages = types.try_emplace(row["type"].toInt(), Value::list()).first->second;
        stages.push(Value::record({{"id", row["achievementId"]}, {"schedule", 0}, {"awards", awards}}));
    }
    Value list = Value::list();
    for (const auto& [type, stages] : types) list.push(Value::record({{"type", type}, {"list", stages}}));
    return Value::record({{"list", list}});
}

Value welcome() {
    Value mail = newMail(1, MailKind::Gift);
    mail.set("title", "主公驾到").set("con", "恭迎主公！\n一点薄礼，望主公早日一统天下。");
    mail.set("awards", Value::parse(R"([{"type": 5, "item": 0, "count": 20000},
        {"type": 6, "item": 0, "count": 100}, {"type": 2, "item": 504, "count": 1}])"));
    return Value::record({{"mails", Value::list({mail})}});
}

} // namespace

void beginLord(World& world) {
    constexpr int LiuBei = 1;
    int64_t now = Clock::now();
    world.notes().set("born", now);
    // Others may play on the same device, where the client keeps lineups under their lord's number.
    world.lord().set("lordId", now);
    for (int kind = 1; kind <= 3; ++kind)
        world.answer("getAchievement", Value::record({{"kind", kind}})) = achievements(kind);
    world.answer("getAllTask") = firstTasks();
    world.answer("getMails") = welcome();
    world.answer("destinySeed").set("seed", 1 + world.random() % 1000000);
    world.give(ITEM_TYPE_HERO, LiuBei, 1);
    addBots(world);
    Events::begin(world);
    beginDay(world, 1);
}
