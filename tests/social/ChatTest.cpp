#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "kit/lists/ListView.h"
#include "player/social/ChatDM.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tests/play/Play.h"
#include "tests/server/Latency.h"

#include <algorithm>
#include <ranges>

namespace {

class ChatTest : public Play {
protected:
    void openChat(int level) {
        server.world.lord().set("level", level);
        start();
        enterGame();
        play("btn_7_normal.png; see 上官飞; wait 1");
    }
    void say(const std::string& words) { play("box 发 送; write " + words + "; enter; wait 1"); }
};

/// The foremost.
const ListView* listIn(const Node* node) {
    for (const Ref<Node>& child : node->children() | std::views::reverse)
        if (const ListView* list = listIn(child.get())) return list;
    auto* list = dynamic_cast<const ListView*>(node);
    return list && list->shown() ? list : nullptr;
}

} // namespace

TEST_F(ChatTest, WordsGoOutOnlyWhenNothingStandsAgainstThem) {
    openChat(19);
    play("box 发 送; write 大家好; 发 送; see 达到20级开启世界聊天; wait 2");
    session<Lord>().level = 20;
    std::string fifty;
    for (int i = 0; i < 50; ++i) fifty += "好";
    say(fifty + "好");
    EXPECT_EQ(timesAsked("sendChat"), 0);
    for (const std::string& words : {std::string("大 家 好"), fifty}) {
        say(words);
        ASSERT_FALSE(ChatDM::getMessages(ChatDM::TYPE_WORLD).empty());
        const ChatMessage& latest = ChatDM::getMessages(ChatDM::TYPE_WORLD).front();
        EXPECT_EQ(latest.content, words == fifty ? fifty : "大家好");
        EXPECT_EQ(latest.sender.lordId, session<Lord>().lordId);
    }
    EXPECT_EQ(timesAsked("sendChat"), 2);
}

TEST_F(ChatTest, ALordCanBeAnsweredInPrivateOrBlocked) {
    openChat(30);
    play("53; see 加入黑名单; wait 1; 私 聊; see 上官飞; wait 1");
    say("久仰");
    const ChatMessage& sent = ChatDM::getMessages(ChatDM::TYPE_PRIVATE).at(0);
    EXPECT_EQ(sent.toName, "上官飞");

    play("世界; 53; see 加入黑名单; wait 1; 加入黑名单; see 你已经成功屏蔽该玩家");
    EXPECT_FALSE(SceneQuery::has("今日招到关羽了"));
    play("私聊; wait 1; box 发 送; write 在吗; 发 送; see 不能给已在黑名单的玩家发送私聊");
}

TEST_F(ChatTest, TheOpenPanelAsksForNewsUntilItIsPushedBack) {
    Latency line(server);
    openChat(30);
    EXPECT_EQ(timesAsked("getChatList"), 1);
    Value news = Value::parse(R"({"type":2,"lordId":5,"lordName":"周仓","time":1,"toId":1,"toName":"我",)"
                              R"("msg":{"type":1,"content":"主公安好"}})");
    Value(server.world.answer("getChatList")["data"]).push(news);
    line.seconds = 2;
    bool covered = false;
    for (int steps = 0; steps < 32 * 60; ++steps) {
        step();
        covered |= ManagerUI::hasShadow();
    }
    EXPECT_FALSE(covered) << "he may be writing";
    line.seconds = 0;
    play("see icon_tip.png; 私聊; see 主公安好; 周仓 对你说");
    EXPECT_EQ(timesAsked("getChatList"), 2);
    // A server that remembers only so many drops one for each that comes.
    news.set("time", 2);
    play("世界; wait 32; see icon_tip.png");
    EXPECT_EQ(timesAsked("getChatList"), 3);
    play("drag 535,320 100,320; wait 1; see btn_7_normal.png; wait 60");
    EXPECT_EQ(timesAsked("getChatList"), 3);
    play("btn_7_normal.png; wait 1");
    EXPECT_EQ(timesAsked("getChatList"), 4);
}

TEST_F(ChatTest, AReaderKeepsHisPlaceUntilSomebodySpeaks) {
    auto speak = [this] {
        Value said = server.world.answer("getChatList")["data"];
        Value words = said.items().at(0).copy();
        said.push(words.set("time", said.size()));
    };
    for (int i = 0; i < 20; ++i) speak();
    openChat(30);
    const ListView* rows = listIn(Scene::running());
    ASSERT_TRUE(rows);
    play("drag 240,200 240,500; wait 2");
    double place = rows->scrolled();
    EXPECT_GT(place, 0);
    play("wait 31");
    EXPECT_EQ(rows->scrolled(), place);
    speak();
    play("wait 31");
    EXPECT_EQ(rows->scrolled(), 0) << "The latest stands at the top";
}
