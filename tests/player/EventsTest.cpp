#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/events/ServerActivityBO.h"
#include "player/shops/LotteryBO.h"
#include "player/social/ChatDM.h"
#include "player/social/FameRankBo.h"
#include "player/social/MailBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/ActivityDM.h"
#include "player/tasks/SignInHelper.h"
#include "player/tasks/TaskDM.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

class EventsTest : public LoggedIn {
protected:
    static void answer(const char* name, const Value& param, const char* json) {
        Request request(name, param);
        request.dealData(Value::parse(json));
    }
    static void answer(const char* name, const char* json) { answer(name, Value::record(), json); }
    /// What the player was told since the last question.
    std::string told() {
        settle();
        return std::exchange(story, {});
    }
    void pass(int64_t seconds) {
        Clock::pass(static_cast<double>(seconds));
        settle();
    }
};

} // namespace

TEST_F(EventsTest, MailsAreReadInOrderAndTakenOnce) {
    server.world.answer("getMails") = Value::parse(R"({"mails":[
        {"key":1,"type":12,"state":2,"time":"2026-7-9","con":"","param":[50,20,30,"%s钻石"]},
        {"key":2,"type":8,"state":1,"time":"2026-7-2","con":"%s，拿去","title":"礼"},
        {"key":3,"type":2,"state":0,"time":"2026-6-30"},
        {"key":4,"type":8,"state":0,"time":"2026-10-1","awards":[{"type":7,"item":8,"count":1}]}]})");
    ManagerRequest::requestGetMails({});
    settle();
    std::string order;
    for (const Mail& mail : MailBO::getMails()) order += mail.key.toText();
    EXPECT_EQ(order, "4321");
    EXPECT_EQ(MailBO::getMailByKey(2)->content, "%s，拿去");
    EXPECT_EQ(MailBO::getMailByKey(2)->title, "礼");
    EXPECT_NE(MailBO::getMailByKey(1)->content.find("%s钻石"), std::string::npos) << "A parameter is no form";
    EXPECT_EQ(MailBO::getMailByKey(1)->content.find("%d"), std::string::npos);
    EXPECT_TRUE(MailBO::isExistUnReadMail());

    MailBO::asynReadMail(3, [this] { story += "open; "; });
    EXPECT_EQ(told(), "open; ");
    Value(server.world.answer("getMails")["mails"]).removeItem(3);
    MailBO::asynReadMail(4, [this] { story += "open; "; });
    EXPECT_EQ(told(), "toast 邮件不存在; ");
    EXPECT_FALSE(MailBO::isExistUnReadMail());
    EXPECT_EQ(MailBO::getMailByKey(4), nullptr);

    // One that was opened goes when its dialog is closed; one with gifts stays until they are dealt with.
    MailBO::asynCloseMail(3, false, {});
    MailBO::asynCloseMail(2, false, {});
    settle();
    EXPECT_EQ(MailBO::getMails().size(), 2u);
    MailBO::asynCloseMail(2, true, {});
    settle();
    EXPECT_EQ(MailBO::getMails().size(), 1u);
}

TEST_F(EventsTest, AGiftOfAHeroOwnedAlreadyComesAsSouls) {
    int64_t heroId = session<Roster>().heroes[0].heroId;
    double souls = BagBO::count(BAG_KIND_YUANSHEN, heroId);
    answer("getMails",
           ("{\"mails\":[{\"key\":7,\"type\":9,\"addition\":\"o1|3|600\",\"awards\":[{\"type\":7,\"item\":" +
            std::to_string(heroId) + ",\"count\":1}]}]}")
               .c_str());
    answer("mailAward", Value::record({{"key", 7}}), R"({"result":1})");
    EXPECT_EQ(BagBO::count(BAG_KIND_YUANSHEN, heroId), souls + 10);
    answer("mailAward", Value::record({{"key", 7}}), R"({"result":2})");
    EXPECT_EQ(BagBO::count(BAG_KIND_YUANSHEN, heroId), souls + 10);
    EXPECT_EQ(MailBO::getMails()[0].state, Mail::STATE_READ_GET);
}

TEST_F(EventsTest, AchievementsFollowWhatThePlayerDoes) {
    for (int kind = 1; kind <= 3; ++kind) answer("getAchievement", Value::record({{"kind", kind}}), "{}");
    auto stages = [](AchievementBO::Kind kind, const char* json) {
        answer("getAchievement", Value::record({{"kind", kind}}), json);
    };
    stages(AchievementBO::Regular, R"({"list":[{"type":101,"list":[
        {"id":1012,"schedule":99500,"awards":[{"type":6,"count":50,"status":0}]},
        {"id":1011,"schedule":99500,"awards":[{"type":6,"count":20,"status":0},{"type":5,"count":9,"vip":15}]}]}]})");
    stages(AchievementBO::Vip, R"({"list":[{"type":202,"list":[{"id":2021},{"id":2022}]}]})");
    session<Lord>().vip = 0;
    const AchievementType& spending = AchievementBO::getTypes(AchievementBO::Regular)[0];
    UserInfo::reduceCoin(499);
    EXPECT_FALSE(AchievementBO::haveAward());
    UserInfo::reduceCoin(1);
    EXPECT_TRUE(AchievementBO::haveAward(AchievementBO::Regular));
    EXPECT_EQ(spending.list[0].schedule, 100000);
    EXPECT_TRUE(spending.finishDate.empty()) << "The second stage asks for more";

    server.answerNext("getAchievementReward", Value::record({{"result", 1}}));
    double ingots = session<Lord>().ingot;
    AchievementBO::getReward(1011, 1, {});
    EXPECT_EQ(told(), R"(TaskActivityReceiveDlg [{"count":20,"id":0,"kind":6}]; )");
    EXPECT_EQ(session<Lord>().ingot, ingots + 20);
    EXPECT_FALSE(AchievementBO::haveAward()) << "What is left asks for a higher VIP level";
    UserInfo::setVIP(15);
    EXPECT_TRUE(AchievementBO::haveAward());

    auto spend = [](int viewFor, int combatId) {
        NotificationData::notify(PowerSpentEvent,
                                 Value::record({{"count", 6}, {"viewFor", viewFor}, {"combatId", combatId}}));
    };
    spend(2, 215);
    spend(2, 915);
    spend(1, 215);
    const auto& chapters = AchievementBO::getTypes(AchievementBO::Vip)[0].list;
    EXPECT_EQ(chapters[0].schedule, 0);
    EXPECT_EQ(chapters[1].schedule, 6);

    answer("getAchievementSchedule", Value::record({{"type", Value::list({102, 202, 101})}}),
           R"({"schedule":[7,40]})");
    EXPECT_EQ(chapters[0].schedule, 40) << "The server counts for all stages at once";
    EXPECT_EQ(spending.list[0].schedule, 100000);
}

TEST_F(EventsTest, ADrawIsFreeWhenItsTimeHasCome) {
    using enum LotteryBO::Kind;
    answer("getLotteryInfo", R"({"lotteryInfo":[]})");
    EXPECT_EQ(LotteryBO::getCost(Ingot, 1), 288) << "Nothing is known of it";
    answer("getLotteryInfo", R"({"lotteryInfo":[{"kind":1,"type":1,"freeTimes":1,"cdt":2},
                                                {"kind":2,"type":1,"freeTimes":0,"cdt":9}]})");
    EXPECT_EQ(LotteryBO::getCost(Coin, 1), 10000);
    EXPECT_EQ(LotteryBO::getCost(Ingot, 1), 288);
    pass(10);
    EXPECT_EQ(LotteryBO::getCost(Coin, 1), 0);
    EXPECT_EQ(LotteryBO::getCost(Coin, 10), 90000);
    EXPECT_EQ(LotteryBO::getCost(Ingot, 1), 0) << "Ingots need no free draws, only time";
    EXPECT_EQ(LotteryBO::getCost(HotHero, 1), 400);
}

TEST_F(EventsTest, EventsTellWhatCanBeClaimed) {
    using enum ServerActivityBO::PrizeState;
    session<Lord>().level = 20;
    answer("getFundData",
           R"({"orders":[2],"status":1,"type":1,"exchangeList":[{"vip":2,"price":1000}],"reward":[
        {"fundId":2,"type":1,"level":10,"awardList":[[6,0,200]]},{"fundId":3,"type":1,"level":20,"awardList":[[6,0,250]]},
        {"fundId":4,"type":1,"level":21,"awardList":[[6,0,300]]},{"fundId":9,"type":2,"level":1,"awardList":[]}]})");
    answer("activityContent", R"({"activityList":[{"activityId":3,"orders":[1],"status":30,"awardList":[
        {"condValue":6,"awards":[]},{"condValue":30,"awards":[]},{"condValue":98,"awards":[]}]}]})");
    answer("getActivityInfo", R"({"activity":[{"activityId":1,"remain":1500,"type":2},
        {"activityId":3,"remain":86400000,"type":2},{"activityId":4,"remain":9000,"type":1}],"activityExtend":[
        {"festivalId":7,"remain":1,"type":2,"finish":5,"itemId":10,"awardsInfo":[{"count":0,"price":1},
            {"count":1,"price":5},{"count":2,"price":6}]}]})");
    struct Case {
        int64_t id;
        std::vector<ServerActivityBO::PrizeState> states;
        int first;
    };
    const Case cases[] = {{1, {Received, CanReceive, Locked}, 1},
                          {3, {Received, CanReceive, Locked}, 1},
                          {7, {Received, CanReceive, Locked}, 1}};
    for (const Case& each : cases) {
        const ServerActivity& event = *ServerActivityBO::getActivityById(each.id);
        std::vector<ServerActivityBO::PrizeState> states;
        for (const ServerActivityPrize& prize : event.getPrizes())
            states.push_back(ServerActivityBO::getPrizeState(event, prize));
        EXPECT_EQ(states, each.states) << each.id;
        EXPECT_EQ(ServerActivityBO::getFirstCanGetAward(each.id), each.first);
        EXPECT_TRUE(ServerActivityBO::isActivityCanGetAward(each.id));
    }
    std::string menu;
    for (const ServerActivity* event : ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL))
        menu += std::to_string(event->activityId);
    EXPECT_EQ(menu, "137");
    EXPECT_EQ(ServerActivityBO::getActivityRemainTime(1), 2);
    EXPECT_EQ(ServerActivityBO::getFundCd(90061), "1天1小时1分钟1秒");
    pass(3600);
    EXPECT_LE(ServerActivityBO::getActivityRemainTime(3), 82800) << "It runs on while the device sleeps";

    answer("getFundReward", Value::record({{"fundId", 3}}), "{}");
    EXPECT_FALSE(ServerActivityBO::isActivityCanGetAward(1));
    answer("getFundReward", Value::record({{"fundId", 4}}), "{}");
    EXPECT_EQ(ServerActivityBO::getActivityById(1)->status, ServerActivity::PaidOut);
    // An answer that tells only which events are on keeps what was claimed.
    answer("getActivityInfo", R"({"activity":[{"activityId":1,"remain":1500,"type":2}]})");
    EXPECT_EQ(ServerActivityBO::getActivityById(1)->orders.size(), 3u);
    EXPECT_EQ(ServerActivityBO::getActivityById(7), nullptr);
}

TEST_F(EventsTest, SignInsTakeTheBoardInOrder) {
    int today = ManagerTimer::getDate().day;
    auto board = [today](int signedDays, bool signedToday) {
        int64_t days = signedToday ? int64_t(1) << today : 0;
        for (int day = today == 1 ? 2 : 1; std::popcount(static_cast<uint64_t>(days)) < signedDays; ++day)
            if (day != today) days |= int64_t(1) << day;
        Request("getSign").dealData(Value::record({{"month", 7}, {"record", days}, {"doubling", 0}}));
        std::string states;
        for (const SignInSlot& slot : SignInHelper::getSlots()) states += std::to_string(slot.state);
        return states.substr(0, 6);
    };
    session<Lord>().vip = 0;
    EXPECT_EQ(board(0, false), "433333");
    EXPECT_EQ(board(2, false), "554333");
    EXPECT_EQ(board(2, true), "553333");
    SignInHelper::asynSign(3, {});
    SignInHelper::asynSign(1, {});
    EXPECT_EQ(told(), "toast 领取时间未到; toast 已领取过签到奖励; ");

    // Who reaches the VIP level that doubles today's reward gets the other half.
    size_t place = static_cast<size_t>(today) - 1;
    board(today, true);
    session<Lord>().vip = std::max(1, SignInHelper::getSlots()[place].vip);
    bool doubles = SignInHelper::getSlots()[place].vip > 0;
    EXPECT_EQ(SignInHelper::getSlots()[place].state, doubles ? SignInSlot::CanDouble : SignInSlot::Signed);
}

TEST_F(EventsTest, ChatKeepsOutWhatDoesNotBelong) {
    answer("setChatBlack",
           Value::record({{"lordId", 5}, {"type", 1}, {"player", Value::record({{"lordId", 5}})}}), "{}");
    answer("getChatList", R"({"data":[{"type":1,"lordId":5,"time":9,"msg":{"content":"骂"}},
        {"type":1,"lordId":6,"time":3,"msg":{"content":"早"}},{"type":1,"lordId":7,"time":8,"msg":{"content":"晚"}},
        {"type":2,"lordId":7,"time":1,"msg":{"content":"悄悄话"}},
        {"type":3,"lordId":7,"msg":{"type":2,"oreData":{"id":44,"oreId":2}}}]})");
    std::string words;
    for (const ChatMessage& message : ChatDM::getMessages(ChatDM::TYPE_WORLD)) words += message.content;
    EXPECT_EQ(words, "晚早");
    EXPECT_EQ(ChatDM::getMessages(ChatDM::TYPE_GANG)[0].id, 44);
    EXPECT_TRUE(ChatDM::haveNewPrivate());

    session<Lord>().level = 19;
    std::string fifty, longer = "一";
    for (int i = 0; i < 50; ++i) fifty += "好";
    struct Case {
        ChatDM::Channel channel;
        std::string words;
        const char* told;
    };
    const Case cases[] = {{ChatDM::TYPE_WORLD, "早", "toast 玩家主公等级达到20级开启世界聊天; "},
                          {ChatDM::TYPE_PRIVATE, "早", "toast 请选择要私聊的对象; "},
                          {ChatDM::TYPE_GANG, "   ", "toast 请输入聊天内容; "},
                          {ChatDM::TYPE_GANG, fifty + longer, "toast 聊天内容不能超过50个字; "},
                          {ChatDM::TYPE_GANG, fifty + " ", "sent; "}};
    for (const Case& each : cases) {
        ChatDM::asynSend(each.channel, each.words, [this] { story += "sent; "; });
        EXPECT_EQ(told(), each.told);
    }
    EXPECT_EQ(ChatDM::getMessages(ChatDM::TYPE_GANG)[0].content, fifty) << "One's own words come first";
    EXPECT_EQ(ChatDM::getMessages(ChatDM::TYPE_GANG)[0].sender.lordId, session<Lord>().lordId);
    ChatDM::setSendTo({.lordId = 5, .lordName = "恶客"});
    ChatDM::asynSend(ChatDM::TYPE_PRIVATE, "早", {});
    EXPECT_EQ(told(), "toast 不能给已在黑名单的玩家发送私聊; ");
}

TEST_F(EventsTest, GoalsAndTasksTellHowFarThePlayerIs) {
    session<Lord>().vip = 0;
    struct Case {
        DayActive goal;
        const char* told;
    };
    const Case goals[] = {
        {{.activeId = 1, .type = TYPE_FIGHT_CHAPTER, .status = 12, .finishValue = 10}, "完成普通副本12/10次"},
        {{.activeId = 8, .type = TYPE_PRIZE_POWER, .finishValue = 60, .startHour = 12},
         "每天中午12点领取免费60军粮"},
        {{.activeId = 13, .type = TYPE_RECEIVE_INGOT, .finishValue = 120}, "领取120个钻石月卡奖励(未购买)"},
        {{.activeId = 13, .type = TYPE_RECEIVE_INGOT, .finishValue = 120, .cardDays = 29, .hasCard = true},
         "领取120个钻石月卡奖励(剩余29天)"},
        {{.activeId = 14, .type = TYPE_SEARCH_ORE, .finishValue = 1}, "探索一次虚灵幻境"},
    };
    for (const Case& each : goals) EXPECT_EQ(ActivityDM::getActivityDesc(each.goal), each.told);
    EXPECT_EQ(TaskDM::getDesc({25, 12}), "主公等级达到12/15级");
    std::vector<Award> prize = TaskDM::getPrize({24, 0});
    ASSERT_EQ(prize.size(), 3u);
    EXPECT_EQ(prize[2].id, 3);
}

TEST_F(EventsTest, TheHallRefreshesEverySecondHour) {
    std::string hours;
    for (int hour = 0; hour < 24; ++hour) {
        std::string words = FameRankBo::getRefreshTime();
        hours += words.substr(words.find(':') + 1, words.size() - words.find(':') - 4) + " ";
        pass(3600 - (Clock::now() % 3600));
    }
    // The day begins at some hour of the device's zone: turn it to midnight.
    size_t midnight = hours.find("0 0 8 ");
    ASSERT_NE(midnight, std::string::npos) << hours;
    EXPECT_EQ((hours + hours).substr(midnight + 4, 40), "8 8 8 8 8 8 8 8 10 10 12 12 14 14 16 16 ") << hours;
}
