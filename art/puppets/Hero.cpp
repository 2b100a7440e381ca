#include "art/puppets/Hero.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {
// A misspelt word would be drawn as the usual one. Hats, weapons and colours have tables, which tell by
// themselves.
void check(const Hero& h) {
    const std::pair<std::string, std::string> columns[] = {
        {h.face.shape, "fine strong heavy old gaunt lady tiger bear cart wood"},
        {h.face.eyes, "phoenix calm round narrow fierce soft patch mask thief"},
        {h.face.brows, "thin sword thick bushy"},
        {h.beard.style, "none moustache goatee short lord long full spiky stubble sage"},
        {h.dress.style, "robe gown armour mantle bare furs rags"},
        {h.build, "slim normal stout fat huge small"},
        {h.bearing, "calm proud fierce stooped light"},
    };
    for (auto& [word, known] : columns)
        if ((" " + known + " ").find(" " + word + " ") == std::string::npos)
            throw std::runtime_error("puppets.txt: " + h.name + " is \"" + word +
                                     "\", which is none of: " + known);
}
} // namespace

std::vector<Hero> readHeroes(const std::string& resources) {
    std::ifstream in(resources + "/puppets.txt");
    if (!in) throw std::runtime_error("cannot open " + resources + "/puppets.txt");
    std::vector<Hero> heroes;
    for (std::string line; std::getline(in, line);) {
        if (line.empty() || line[0] == '#') continue;
        Hero h;
        std::string bar[6];
        std::istringstream words(line);
        words >> h.name >> h.face.shape >> h.face.skin >> h.face.eyes >> h.face.brows >> h.face.hair >>
            bar[0] >> h.beard.style >> h.beard.colour >> bar[1] >> h.hat.style >> h.hat.colour >> h.hat.trim >>
            bar[2] >> h.dress.style >> h.dress.main >> h.dress.second >> h.dress.trim >> bar[3] >> h.weapon >>
            h.other >> bar[4] >> h.build >> h.bearing >> h.cape;
        for (int i = 0; i < 5; i++)
            if (!words || bar[i] != "|") throw std::runtime_error("puppets.txt: cannot read: " + line);
        check(h);
        h.line = line;
        heroes.push_back(h);
    }
    return heroes;
}
