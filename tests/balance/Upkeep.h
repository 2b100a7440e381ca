#pragma once

#include "gamedata/items/BagKind.h"
#include "player/shops/ShopBO.h"
#include "tests/server/Client.h"

#include <vector>

/// Turns what a player owns into the strength of his six best heroes, by the client's rules.
class Upkeep {
public:
    explicit Upkeep(Client& client)
        : client_(client) {}

    /// Three for the front, then three for the rear, as soon as there are so many.
    const std::vector<int64_t>& team() const { return team_; }
    /// Chooses them anew and spends on them whatever is there for it.
    void grow();
    /// Buys and recruits for them.
    void shop();
    /// Materials that their equipment waits for.
    const std::vector<int64_t>& missing() const { return missing_; }

private:
    void openBags();
    void makeHeroes();
    void chooseTeam();
    void teach();
    void raiseStar(int64_t heroId);
    void forge(int64_t heroId);
    bool makeParts(const std::vector<Award>& parts, int depth = 0);
    void raiseSkills(int64_t heroId);
    void fillDestiny(int64_t heroId);
    void train(int64_t heroId);
    void imbue(int64_t heroId);
    void refine(int64_t heroId);

    bool needs(const Award& goods) const;
    template<class Want>
    void buy(ShopType shop, const Want& wants);
    void recruit();

    Client& client_;
    std::vector<int64_t> team_;
    std::vector<int64_t> missing_;
};
