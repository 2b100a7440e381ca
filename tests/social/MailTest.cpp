#include "gamedata/Lord.h"
#include "player/social/MailBO.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

namespace {

class MailTest : public Play {
protected:
    /// In front of the mailbox, with mails as [key, type, state, time], each with these gifts.
    void openMailbox(const std::string& rows, const char* gifts = R"([{"type":5,"item":0,"count":10}])") {
        Value mails = Value::list();
        for (const Value& each : Value::parse(rows).items()) {
            Value mail =
                Value::record({{"key", each[0]}, {"type", each[1]}, {"state", each[2]}, {"time", each[3]}});
            mail.set("title", "书信" + each[0].toText());
            mail.set("awards", Value::parse(gifts));
            mails.push(mail);
        }
        server.world.answer("getMails").set("mails", mails);
        start();
        enterGame();
        play("drag 900,350 200,350; wait 1; title_mail_normal.png; see title_mail.png; wait 1");
    }
    /// Keys in the order of the mailbox.
    std::string shown() {
        std::string keys;
        for (const Mail& mail : MailBO::getMails()) keys += mail.key.toText();
        return keys;
    }
    size_t onServer() { return server.world.answer("getMails")["mails"].size(); }
};

} // namespace

TEST_F(MailTest, GiftsAreTakenOnceAndTheMailGoes) {
    openMailbox(R"([[1,14,2,"2026-7-4"],[2,14,0,"2026-6-30"],[3,14,0,"2026-7-2"]])");
    EXPECT_EQ(shown(), "321") << "Unread ones first, the latest of them on top";
    double coins = session<Lord>().coin;
    play("书信2; see 附件; wait 1; 领 取; see 领取成功; wait 0.4");
    EXPECT_EQ(session<Lord>().coin, coins + 10);
    EXPECT_EQ(shown(), "31") << "At once, or it would be tapped again";
    play("wait 2");
    EXPECT_EQ(onServer(), 2u);
    play("书信1; see signet_received.png; wait 1; 关 闭; wait 1");
    EXPECT_EQ(session<Lord>().coin, coins + 10);
    EXPECT_EQ(shown(), "3");
}

TEST_F(MailTest, AGiftThatOnlyANewerClientKnowsCanBeTaken) {
    openMailbox(R"([[1,14,0,"2026-7-4"]])", R"([{"type":7,"item":99999,"count":1}])");
    play("书信1; see 附件; wait 1; 领 取; see 领取成功; wait 2");
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(onServer(), 0u);
}

TEST_F(MailTest, ATouchBesideAMailLeavesItsGiftsForLater) {
    // Type 2 goes once it was read, but not with its gifts; the others wait until somebody answers.
    openMailbox(R"([[1,14,0,"2026-7-4"],[2,2,0,"2026-7-3"],[3,2,2,"2026-7-3"]])");
    play("书信1; wait 1; drag 568,400 100,100; wait 1; see 附件; aside; wait 1");
    EXPECT_EQ(shown(), "213") << "A finger that scrolls the mail doesn't close it; read, it stands behind";
    play("书信2; wait 1; aside; wait 1; 书信3; wait 1; aside; wait 1");
    EXPECT_EQ(shown(), "12");
    EXPECT_EQ(onServer(), 2u);
}

TEST_F(MailTest, AMailThatTheServerForgotIsGone) {
    openMailbox(R"([[1,14,0,"2026-7-4"]])", "[]");
    server.world.answer("getMails").set("mails", Value::list());
    play("书信1; see 邮件不存在; see 信鸽还没有带来书信");
    EXPECT_EQ(shown(), "");
}
