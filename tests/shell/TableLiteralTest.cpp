#include "shell/start/TableLiteral.h"

#include <gtest/gtest.h>

TEST(TableLiteral, IsReadAsData) {
    struct Case {
        const char* text;
        /// As JSON; "null" when it can't be read.
        const char* value;
    };
    for (const Case& each : {
             // Forms in which lists are written.
             Case{R"(return { ver = "2", stage = { {name = "res/a.json", code = "5F"}, }, })",
                  R"({"stage":[{"code":"5F","name":"res/a.json"}],"ver":"2"})"},
             Case{
                 R"(local list = {["ver"]='1.0.2';stage={[1]={name='a\'b'},[2]={["code"]="\\"};}} return list)",
                 R"({"stage":[{"name":"a'b"},{"code":"\\"}],"ver":"1.0.2"})"},
             Case{"-- { of 2014 }\n--[[ {\n} ]] { -- first\n  ver = '2', --[[ last ]] stage = {}\n}",
                  R"({"stage":[],"ver":"2"})"},
             Case{"{ size = 12, share = -0.5, new = true, code = nil, { } }", "null"},
             Case{"{ size = 12, share = -0.5, new = true, code = nil }",
                  R"({"new":true,"share":-0.5,"size":12})"},
             // Nothing is carried out, and nothing is guessed.
             Case{"os.exit()", "null"},
             Case{"{ ver = os.exit() }", "null"},
             Case{"{ ver = '1' .. '2' }", "null"},
             Case{"{ ver = 2x }", "null"},
             Case{"{ ver = '2' stage = {} }", "null"},
             Case{"{ ver = '2, stage = {} }", "null"},
             Case{"{ ver = '2', stage = { {name = 'a'}", "null"},
             Case{"{ ['ver' = '2' }", "null"},
             Case{"{ ver = }", "null"},
             Case{"--[[ { ver = '2' }", "null"},
             Case{"", "null"},
         })
        EXPECT_EQ(readTableLiteral(each.text).json(), each.value) << each.text;
    EXPECT_TRUE(readTableLiteral(std::string(100000, '{')).isAbsent());
}
