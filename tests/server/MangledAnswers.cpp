#include "tests/server/MangledAnswers.h"

#include "engine/Loop.h"
#include "protocol/Catalogue.h"

#include <random>

namespace {

class Mangler {
public:
    explicit Mangler(uint32_t seed)
        : random_(seed) {}

    size_t below(size_t limit) { return random_() % limit; }

    Value strange() {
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
        return values[below(std::size(values))];
    }

    /// Changes one place of the value, at any depth.
    Value mangle(const Value& value) {
        if (value.size() == 0 || below(4) == 0) return strange();
        size_t place = below(value.size());
        Value changed = value;
        if (value.isList())
            changed.setItem(place, mangle(value[place]));
        else
            changed.set(value.fields()[place].first, mangle(value.fields()[place].second));
        return changed;
    }

private:
    std::mt19937 random_;
};

} // namespace

void feedMangledAnswers(uint32_t seed, int rounds, const std::function<void(const Request&)>& check) {
    Mangler mangler(seed);
    for (int round = 0; round < rounds; ++round) {
        for (const RequestKind& kind : Catalogue::all()) {
            Request request(kind.name);
            for (const auto& parameter : kind.parameters)
                request.param.set(parameter.name, static_cast<int64_t>(mangler.below(12)));
            Value answer = kind.cannedAnswer(request.param).copy();
            for (size_t changes = mangler.below(4) + 1; changes > 0; --changes) answer = mangler.mangle(answer);
            request.dealData(answer);
            Loop::step();
            if (check) check(request);
        }
    }
}
