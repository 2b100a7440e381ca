#include "gamedata/WordsDM.h"

#include <gtest/gtest.h>

TEST(WordsDM, FindsBannedWordsAndLetsTheTalkOfTheGamePass) {
    for (const char* text : {"关羽你个王八蛋", "加我微信聊", "看www.qq点net", "FUCK"})
        EXPECT_TRUE(WordsDM::hasSensitiveWords(text)) << text;
    // Each of these holds two neighbours that would be banned if they stood for themselves.
    for (const char* text : {"", "今日你来了吗", "粮草你有多少", "渡口交战", "角色情况", "发射精准",
                             "军团内部号召", "发出号令", "www,qq"})
        EXPECT_FALSE(WordsDM::hasSensitiveWords(text)) << text;
}
