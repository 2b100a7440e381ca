#include "heroes/SkillTip.h"

#include "gamedata/battle/BuffDM.h"
#include "gamedata/battle/FormulaDM.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "tables/Texts.h"

#include <cstdio>
#include <cstdlib>
#include <sstream>

namespace {

/// His passive skills feed his main skill, so one tip tells of them all.
constexpr int64_t FedByPassives = 29;

std::string written(double number) {
    char digits[32];
    std::snprintf(digits, sizeof digits, "%.14g", number);
    return digits;
}

/// A line as the table writes it: "label,formula,field,base field", and then a factor or the word for seconds.
/// A text without commas stands as it is.
struct Line {
    std::vector<std::string> parts;
    const Formula* formula = nullptr;

    explicit Line(const std::string& cell) {
        std::istringstream fields(cell);
        for (std::string field; std::getline(fields, field, ',');) parts.push_back(field);
        if (isNumber()) formula = FormulaDM::getFactor(formulaId());
    }
    bool isNumber() const { return parts.size() == 4 || parts.size() == 5; }
    bool isText() const { return parts.size() == 1; }
    int64_t formulaId() const { return std::atoll(parts[1].c_str()); }
    bool inSeconds() const { return parts.size() == 5 && parts[4] == text("HeroText", 87); }
    double factor() const { return parts.size() == 5 && !inSeconds() ? std::atof(parts[4].c_str()) : 1; }

    double value(int level) const { return coefficient(std::atoi(parts[3].c_str())) + growth() * level; }
    /// From each level to the next.
    double growth() const { return coefficient(std::atoi(parts[2].c_str())); }

private:
    /// They are numbered in the order of their columns.
    double coefficient(int number) const {
        if (!formula) return 0;
        const double all[] = {formula->a1, formula->a2, formula->b1, formula->b2, formula->c1,
                              formula->c2, formula->d1, formula->d2, formula->e1, formula->e2};
        return number >= 1 && number <= static_cast<int>(std::size(all)) ? all[number - 1] : 0;
    }
};

std::vector<Line> linesOf(const Skill& skill) {
    return {skill.upTip.begin(), skill.upTip.end()};
}

void tell(std::vector<std::string>& tip, const Line& line, double value, bool withUnit = true) {
    if (value <= 0) return;
    bool seconds = withUnit && line.inSeconds(), share = !seconds && value < 1;
    tip.push_back(line.parts[0] + written(share ? value * 100 : value) +
                  (seconds ? text("HeroText", 87)
                   : share ? "%"
                           : ""));
}

/// Against whom a skill can't miss: the later ones stay behind their hero.
int sureLevel(int index, int level) {
    return level + (index == 3 ? 20 : index == 4 ? 40 : 0);
}

std::vector<std::string> tellFedSkill(const HeroTable& hero) {
    std::vector<std::string> tip;
    const Skill* main = SkillDM::getData(hero.kind->skills[0]);
    if (!main || main->upTip.empty()) return tip;
    Line head(main->upTip.front());
    if (!head.isNumber()) return tip;
    double sum = head.value(hero.skillLv[0]);
    for (size_t i : {1, 2}) {
        const Skill* passive = SkillDM::getData(hero.kind->skills[i]);
        int level = hero.skillLv[i];
        if (!passive || level <= 0) continue;
        std::vector<Line> lines = linesOf(*passive);
        for (const Line& line : lines) {
            if (!line.isNumber()) continue;
            if (&line == &lines.front())
                sum += line.value(level);
            else
                tell(tip, line, line.value(level) * line.factor(), false);
        }
    }
    tip.insert(tip.begin(), head.parts[0] + written(sum));
    return tip;
}

/// What one line has gained from the level before to this one. Shares are told in percent, as in the tip.
std::string tellGain(const Line& line, int level) {
    const Buff* buff = BuffDM::getData(line.formulaId());
    int kind = buff ? buff->effectTypeA : 0;
    if (kind != 0 && kind != 1) return {};
    double gain = (level > 1 ? line.growth() : line.value(level)) * line.factor();
    if (gain <= 0) return {};
    bool share = kind == 1 || (!line.inSeconds() && line.value(level) * line.factor() < 1);
    return line.parts[0] + (share ? written(gain * 100) + "%" : written(gain));
}

} // namespace

std::vector<std::string> SkillTip::getTipText(const HeroTable& hero, int index, bool open) {
    if (hero.heroId == FedByPassives && index == 1) return tellFedSkill(hero);
    std::vector<std::string> tip;
    const Skill* skill = SkillDM::getData(hero.kind->skills[index - 1]);
    if (!skill || !open) return tip;
    int level = hero.skillLv[index - 1];
    for (const Line& line : linesOf(*skill)) {
        if (line.isNumber()) tell(tip, line, line.value(level) * line.factor());
        if (line.isText()) tip.push_back(line.parts[0]);
    }
    if (skill->hitDescs == 1) tip.push_back(fill(text("HeroText", 95), {sureLevel(index, level)}));
    return tip;
}

std::vector<std::string> SkillTip::getGains(int64_t skillId, int index, int level) {
    std::vector<std::string> gains;
    const Skill* skill = SkillDM::getData(skillId);
    if (!skill) return gains;
    for (const Line& line : linesOf(*skill))
        gains.push_back(line.isNumber() ? tellGain(line, level) : line.isText() ? line.parts[0] : "");
    if (skill->hitDescs == 1) gains.push_back(fill(text("HeroText", 95), {sureLevel(index, level)}));
    return gains;
}
