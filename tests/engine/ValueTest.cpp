#include "engine/services/Value.h"

#include <gtest/gtest.h>

TEST(Value, ReadsAndWritesJson) {
    struct Case {
        const char* text;
        const char* written;
    };
    for (auto [text, written] : std::vector<Case>{
             {"4294967295", "4294967295"},
             {"9223372036854775807", "9223372036854775807"},
             {"5.0", "5"},
             {"12.75", "12.75"},
             {"-0.0", "0"},
             {" { \"b\" : [ 1 , true , null ] , \"a\" : {} } ", "{\"a\":{},\"b\":[1,true,null]}"},
             {"[]", "[]"},
             {"\"\\u4e2d\\ud83d\\ude00\\n\\\"\"", "\"中😀\\n\\\"\""},
             {"\"曹\\ud83d\"", "\"曹\uFFFD\""},
             {"\"\\ud83d\\u0041\\ude00\"", "\"\uFFFDA\uFFFD\""},
         })
        EXPECT_EQ(Value::parse(text).json(), written) << text;
    for (const char* broken :
         {"", "{", "[1,]", "{\"a\" 1}", "[1] 2", "\"open", "\"\\u12\"", "nul", "1.2.3", "--1"})
        EXPECT_TRUE(Value::parse(broken).isAbsent()) << broken;
    EXPECT_TRUE(Value::parse(std::string(100000, '[')).isAbsent()) << "deep nesting must not exhaust the stack";
}

TEST(Value, ReadsWhatIsNotThereAsAbsent) {
    Value answer = Value::parse(
        R"({"hp":"120","id":"9007199254740993","cof":127.5,"none":null,"no":false,"zero":0,"far":1e30})");
    EXPECT_EQ(answer["hp"].toInt(), 120);
    EXPECT_EQ(answer["id"].toInt(), 9007199254740993);
    EXPECT_EQ(answer["cof"].toInt(), 127);
    EXPECT_EQ(answer["far"].toInt(-1), -1);
    EXPECT_EQ(answer["heroes"][3]["star"].toInt(7), 7);
    EXPECT_FALSE(answer["none"] || answer["no"] || answer["heroes"]);
    EXPECT_TRUE(answer["zero"]);
    EXPECT_FALSE(answer["zero"] == answer["no"]);
}

TEST(Value, TakesNoNumberForAnother) {
    for (auto [number, whole] : std::vector<std::pair<Value, int>>{
             {2147483647, 2147483647},
             {"-2147483648", INT32_MIN},
             {2147483648, 7},
             {"-2147483649", 7},
             {4294967299, 7},
             {1e12, 7},
             {1e30, 7},
         })
        EXPECT_EQ(number.toInt32(7), whole) << number.json();
    for (const char* word : {"nan", "-inf", "infinity", "1e999", ""})
        EXPECT_EQ(Value(word).toReal(7), 7) << word;
}

TEST(Value, SharesListsAndRecordsUntilCopied) {
    Value bag = Value::record({{"items", Value::list({1, 2})}});
    Value same = bag, own = bag.copy();
    Value items = bag["items"];
    items.push(3);
    EXPECT_EQ(same["items"].size(), 3u);
    EXPECT_EQ(own["items"].size(), 2u);
}

TEST(Value, OutlivesThePassingValueItWasReadFrom) {
    int sum = 0;
    for (const Value& item : Value::parse(R"({"list":[1,2,3]})")["list"].items()) sum += item.toInt32();
    EXPECT_EQ(sum, 6);
}
