#include "tests/server/MangledAnswers.h"

#include "engine/world/Loop.h"
#include "protocol/Catalogue.h"

namespace {

Value strange(std::mt19937& random) {
    const Value values[] = {{},
                            nullptr,
                            true,
                            0,
                            -1,
                            INT64_MAX,
                            INT64_MIN,
                            1e300,
                            -0.5,
                            "",
                            "武将",
                            "-7",
                            "9",
                            Value::list(),
                            Value::record(),
                            4294967295,
                            "[1,[2]]",
                            Value::list({nullptr, -1, "x"}),
                            Value::list({Value::record()})};
    return values[random() % std::size(values)];
}

/// Changes one place of the value, at any depth.
Value mangleOnce(const Value& value, std::mt19937& random) {
    if (value.size() == 0 || random() % 4 == 0) return strange(random);
    size_t place = random() % value.size();
    Value changed = value;
    if (value.isList())
        changed.setItem(place, mangleOnce(value[place], random));
    else
        changed.set(value.fields()[place].first, mangleOnce(value.fields()[place].second, random));
    return changed;
}

} // namespace

Value mangled(const Value& answer, std::mt19937& random) {
    Value changed = answer.copy();
    for (size_t changes = random() % 4 + 1; changes > 0; --changes) changed = mangleOnce(changed, random);
    return changed;
}

void feedMangledAnswers(uint32_t seed, int rounds, const std::function<void(const Request&)>& check) {
    std::mt19937 random(seed);
    for (int round = 0; round < rounds; ++round) {
        for (const RequestKind& kind : Catalogue::all()) {
            Request request(kind.name);
            for (const auto& parameter : kind.parameters)
                request.param.set(parameter.name, static_cast<int64_t>(random() % 12));
            request.dealData(mangled(kind.cannedAnswer(request.param), random));
            Loop::step();
            if (check) check(request);
        }
    }
}
