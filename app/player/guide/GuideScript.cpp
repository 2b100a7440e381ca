#include "player/guide/GuideScript.h"

#include "engine/services/Files.h"

#include <algorithm>

namespace {

GuideAction::Type readType(const Value& record) {
    if (record["act"] == "GoInToBattle") return GuideAction::LineUp;
    const std::string& type = record["type"].text();
    return static_cast<GuideAction::Type>(type.empty() ? 'd' : type[0]);
}

GuideAction readAction(const Value& record) {
    return {.type = readType(record),
            .text = record["text"].toText(),
            .picType = record["picType"].toInt32(7),
            .question = record["question"].toBool(),
            .on = record["on"].toText(),
            .when = record["when"].toText(),
            .act = record["act"].toText(),
            .actParam = record["actParam"],
            .time = record["time"].toInt32(),
            .skip = record["skip"].toBool(),
            .showOpen = record["showOpen"].toBool(),
            .optional = record["optional"].toInt32(),
            .until = record["until"]};
}

/// Those of an update from before they told what each begins with would never begin.
Value::List findLessons() {
    constexpr const char* File = "guide/lessons.json";
    Value::List lessons = Value::parse(Files::read(File).value_or("")).items();
    auto tellsBeginning = [](const Value& lesson) { return !lesson["stage"].isAbsent(); };
    if (std::ranges::any_of(lessons, tellsBeginning)) return lessons;
    return Value::parse(Files::readShipped(File).value_or("")).items();
}

std::vector<GuideRecord> readLessons() {
    std::vector<GuideRecord> lessons;
    for (const Value& record : findLessons()) {
        GuideRecord lesson{.id = record["id"].toInt32(),
                           .prev = record["prev"].toInt32(),
                           .stage = record["stage"].toInt(-1),
                           .module = record["module"].toInt32(),
                           .screen = record["screen"].toText(),
                           .until = record["until"]};
        for (const Value& level : record["levels"].items()) lesson.levels.push_back(level.toInt());
        for (const Value& action : record["process"].items()) lesson.process.push_back(readAction(action));
        // One that was emptied is over at once, and leads on to the next.
        if (lesson.process.empty()) lesson.process.emplace_back();
        lessons.push_back(std::move(lesson));
    }
    return lessons;
}

BattleTip readTip(const Value& record) {
    return {.text = record["text"].toText(),
            .pointer = record["pointer"].toBool(),
            .picType = record["picType"].toInt32(),
            .picPos = record["picPos"].toInt32(1),
            .act = record["act"].toText(),
            .time = record["time"].toInt32(),
            .skip = record["skip"].toBool()};
}

std::vector<std::vector<std::vector<BattleTip>>> readBattles() {
    std::vector<std::vector<std::vector<BattleTip>>> battles;
    for (const Value& battle : Value::parse(Files::read("guide/battles.json").value_or("")).items()) {
        battles.emplace_back();
        for (const Value& phase : battle.items()) {
            battles.back().emplace_back();
            for (const Value& tip : phase.items()) battles.back().back().push_back(readTip(tip));
        }
    }
    return battles;
}

} // namespace

GuideScript::GuideScript()
    : lessons(readLessons())
    , battles(readBattles()) {}
