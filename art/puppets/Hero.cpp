#include "art/puppets/Hero.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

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
        h.line = line;
        heroes.push_back(h);
    }
    return heroes;
}
