#include "tests/balance/Studies.h"

#include <cstdio>
#include <cstdlib>
#include <string>

/// Fights battles by the thousand and tells what the numbers make of the game.
int main(int count, char** words) {
    std::string what = count > 1 ? words[1] : "";
    auto number = [&](int position, int otherwise) {
        return count > position ? std::atoi(words[position]) : otherwise;
    };
    if (what == "heroes") {
        Studies::weighHeroes(number(2, 30));
    } else if (what == "teams") {
        Studies::weighTeams(number(2, 30));
    } else if (what == "campaign") {
        Studies::playCampaign(static_cast<BattleMode>(number(2, VIEW_FOR_CHAPTER)));
    } else if (what == "trials") {
        Studies::tryTrials();
    } else if (what == "month") {
        Studies::liveAMonth(number(2, 30), static_cast<uint32_t>(number(3, 1)));
    } else if (what == "settle") {
        Studies::settleCampaign(static_cast<BattleMode>(number(2, VIEW_FOR_CHAPTER)), number(3, 0));
    } else {
        std::fputs("balance heroes [LEVEL]           what each is worth\n"
                   "balance teams [LEVEL]            what order, bonds and jobs do for a lineup\n"
                   "balance campaign [MODE]          what each stage asks: 1, elite 2, purgatory 21\n"
                   "balance trials                   when manors, trials, drills and the tower can be won\n"
                   "balance month [DAYS] [SEED]      how a lord fares who is played from his first day on\n"
                   "balance settle [MODE] [CHAPTER]  makes the enemies as strong as they should be\n",
                   stderr);
        return 2;
    }
    return 0;
}
